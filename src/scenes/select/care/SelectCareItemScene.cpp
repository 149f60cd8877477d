/*
 * Carries out what the care pickers share: it fills the info panel, guides the tutorial finger,
 * and hands the chosen entry back to the screen below. A derived scene builds its grid first and
 * then calls initializePicker.
 */
#include "scenes/select/care/SelectCareItemScene.h"

#include "ui/guide/TutorialFingerLeft.h"
#include "zel/core/Director.h"

void CareMeter::show(int UserData::* value) {
  meter_->attachTextField(text_.ref(), shadow_.ref());
  meter_->follow(value);
}

void SelectCareItemScene::initializePicker(CareParts& parts, TabButton& tab) {
  parts_ = &parts;
  tab.activate();
  // The picker has a single tab, which is lit and then locked.
  tab.isEnable = false;
  parts.closeBtn->sigTouch.add(this, [] { Director::popScene(1, nullptr); });
  parts.btnChange->sigTouch.add(this, &SelectCareItemScene::onSelect);
  refreshInfoView(nullptr, {});
}

void SelectCareItemScene::showFinger() {
  finger_ = addChild(make<TutorialFingerLeft>());
  finger_->setName("finger");
  finger_->setPosition(buttons().front()->x() + 84, buttons().front()->y() + 56);
}

void SelectCareItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  parts_->showItem(info);
  parts_->btnChange->setVisible(bool(info));
  if (!info) return;
  parts_->ftfExplain->setText(info->explain);
  parts_->tfNum->setText(getHaveItemNumAsString(*info));
  if (finger_) finger_->pointAt(*parts_->btnChange);
}

void SelectCareItemScene::onSelect() {
  // finger_ is emptied as the node is taken out, so a second call finds nothing to remove.
  if (finger_) std::exchange(finger_, nullptr)->removeFromParent();
  Director::popScene(1, selectedInfo());
}
