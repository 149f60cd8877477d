/*
 * Makes a button of one plain rectangle, usable as a pane over a whole screen. Black panes of full
 * width also darken what lies outside their scene: the margins and, if they fill the screen, the
 * navigation bar. For that they share one map, which each such pane updates when it enters or
 * leaves the stage or changes visibility; the brightness is then worked out anew from all entries.
 */
#include "zel/display/TransparentTouchButton.h"

#include <map>

#include "platform/display/Shape.h"
#include "zel/core/Director.h"
#include "zel/core/NavigationBar.h"
#include "zel/core/Scene.h"
#include "zel/display/LayoutConst.h"
#include "zel/util/ColorTransformUtil.h"

namespace {

Ref<Node> pane(int width, int height, const TransparentTouchButton::Options& options) {
  auto shape = make<Shape>();
  int moreWidth = options.fillOutScreen ? 600 : 0, moreHeight = options.fillOutScreen ? 400 : 0;
  shape->fill(options.color, options.alpha).rect(0, 0, width + moreWidth, height + moreHeight);
  return shape;
}

struct DarkPane {
  double darkness;
  bool coversBar;
};

/// Those that darken the scene in front.
std::map<const Node*, DarkPane>& darkPanes() {
  static std::map<const Node*, DarkPane> panes;
  return panes;
}

bool isInScene(const Node& node) {
  for (const Node* above = node.parent(); above; above = above->parent()) {
    if (dynamic_cast<const Scene*>(above)) return true;
  }
  return false;
}

}  // namespace

const TransparentTouchButton::Options TransparentTouchButton::Defaults;

// The zero padding keeps TouchButton from adding an input rectangle. Only the width decides
// whether the pane counts as covering the screen.
TransparentTouchButton::TransparentTouchButton(int width, int height, const Options& options)
    : TouchButton(pane(width, height, options), nullptr, 0, 0),
      autoRemove_(options.autoRemove),
      fillsScreen_(options.fillOutScreen),
      coversScreen_(width >= LayoutConst::SCREEN_WIDTH),
      darkness_(coversScreen_ && options.color == 0 ? options.alpha : 0) {
  // Half of what pane() adds, so the surplus is even on all sides: 960 by 640 becomes 1560 by 1040
  // and reaches from -300 to 1260 across.
  if (options.fillOutScreen) setPosition(-300, -200);
}

Ref<TransparentTouchButton> TransparentTouchButton::createStageSizeTransparentTouchButton(
    Options options) {
  options.fillOutScreen = true;
  return make<TransparentTouchButton>(LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT,
                                      options);
}

Ref<TransparentTouchButton> TransparentTouchButton::createPane(double darkness) {
  return createStageSizeTransparentTouchButton({.autoRemove = false, .alpha = darkness});
}

void TransparentTouchButton::setUp() {
  TouchButton::setUp();
  // Before all others, who may want to put it up again.
  if (autoRemove_) sigTouch.add(this, &TransparentTouchButton::leave);
}

void TransparentTouchButton::addTouchArea() {
  TouchButton::addTouchArea();
  // Set after the base call, which creates the area; off the stage there may be none yet.
  if (area_) area_->isPane = coversScreen_;
}

void TransparentTouchButton::onAddedToStage() {
  TouchButton::onAddedToStage();
  shadeSurroundings();
}

void TransparentTouchButton::onRemovedFromStage() {
  // The entry goes only if isOnStage is already false here. The map holds plain pointers, so a
  // pane must not stay in it after its end.
  shadeSurroundings();
  TouchButton::onRemovedFromStage();
}

void TransparentTouchButton::onVisibleChanged() {
  TouchButton::onVisibleChanged();
  shadeSurroundings();
}

void TransparentTouchButton::shadeSurroundings() {
  if (darkness_ == 0) return;
  if (isOnStage() && visible() && isInScene(*this)) {
    darkPanes()[this] = {darkness_, fillsScreen_};
  } else if (darkPanes().erase(this) == 0) {
    return;
  }
  // Panes of 0.5 and 0.4 leave the margins 0.5 * 0.6 = 0.3 of the light; if only the first covers
  // the bar, that keeps 0.5. With no panes both return to 1.
  double onMargins = 1, onBar = 1;  // what is left of the light
  for (const auto& [node, pane] : darkPanes()) {
    onMargins *= 1 - pane.darkness;
    if (pane.coversBar) onBar *= 1 - pane.darkness;
  }
  if (const auto& margins = Director::wingLayerSprite()) {
    margins->setColors(ColorTransformUtil::createBrightnessTransform(onMargins));
  }
  if (NavigationBar* bar = NavigationBar::current()) {
    bar->view().setColors(ColorTransformUtil::createBrightnessTransform(onBar));
  }
}

void TransparentTouchButton::leave() {
  // A listener or the owner may have removed it already; then its listeners stay.
  if (!parent()) return;
  sigTouch.removeAll();  // they still hear of this touch
  removeFromParent();
}
