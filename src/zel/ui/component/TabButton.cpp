/*
 * Switches a tab between its two frames and keeps its accessory in step. A finished tap first
 * activates the tab and then goes out through `sigTap`, so listeners find it active already. A tap
 * on an active tab is told as well, which lets a group take the choice back.
 */
#include "zel/ui/component/TabButton.h"

namespace {
const bool knowsTabButton = Art::addClass<TabButton>("TabButton");
}

void TabButton::onArtBuilt(const ArtNode& art) {
  Touchable::onArtBuilt(art);
  stop();
}

void TabButton::onAddedToStage() {
  Touchable::onAddedToStage();
  measureNewArea();
  if (isEnable) addTouchArea();
}

void TabButton::onVisibleChanged() {
  Touchable::onVisibleChanged();
  // The accessory of an inactive tab must stay hidden when the tab itself appears.
  if (isActive_) showAccessory(visible());
}

void TabButton::onUp(QPointF place) {
  Ref<TabButton> self(this);  // a listener may take it away
  // Asked first, because the state from before the release is what counts.
  bool wasTouched = isTouched();
  Touchable::onUp(place);
  if (!wasTouched) return;
  activate();
  sigTap.dispatch(this);
}

void TabButton::activate() {
  if (isActive_) return;
  gotoAndStop(2);
  isActive_ = true;
  showAccessory(true);
}

void TabButton::deactivate() {
  if (!isActive_) return;
  gotoAndStop(1);
  isActive_ = false;
  showAccessory(false);
}

void TabButton::setAccessory(Ref<Node> accessory) {
  accessory_ = std::move(accessory);
  showAccessory(false);
}

void TabButton::showAccessory(bool show) {
  if (accessory_) accessory_->setVisible(show);
}

void TabButton::setAlpha(double alpha) {
  Touchable::setAlpha(alpha);
  if (accessory_) accessory_->setAlpha(alpha);
}
