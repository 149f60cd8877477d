/*
 * Gives the present pickers their common course: the buttons are connected, the chosen item is
 * checked, and the message scene is pushed with it. Subclasses put their own checks in front by
 * overriding `onPresent`.
 */
#include "scenes/select/present/PresentPickerScene.h"

#include "helper/item/ItemUtil.h"
#include "helper/player/OwnerDataLocator.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "scenes/message/PresentMessageScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"

void PresentPickerScene::initializePicker(GridParts& parts, TmButton& btnPresent) {
  parts.closeBtn->sigTouch.add(this,
                               [] { Director::popScene(1, nullptr, nullptr, nullptr, nullptr); });
  btnPresent.sigTouch.add(this, [this] { onPresent(); });
  // Runs the subclass's override with nothing chosen, so its view must be stored before
  // `initializePicker` is called.
  refreshInfoView(nullptr, {});
}

void PresentPickerScene::initializePicker(PresentParts& parts) {
  showWhenEmpty(parts.text_present_blank);
  initializePicker(parts, *parts.btnPresent);
}

// Needs a chosen item, since `selectedInfo()` is dereferenced unchecked; the pickers hide the
// button while there is none.
void PresentPickerScene::onPresent() {
  if (OwnerDataLocator::get()->itemAddable(*selectedInfo(), 1)) return transitMessageScene();
  TamveloDialog::showAlert("", "プレゼントしようとしている相手は、これ以上 " +
                                   selectedInfo()->name + "を所持することはできません。");
}

void PresentPickerScene::transitMessageScene() {
  Director::pushScene(make<PresentMessageScene>(), ValueMap{{"item", selectedInfo()}});
}

bool PresentPickerScene::refusesNoGive() const {
  // The cast gives null for other kinds of item, and those are never refused here.
  auto material = selectedInfo().as<ItemInfoMaterial>();
  if (!material || !material->noGive) return false;
  TamveloDialog::showAlert(
      "", material->name + "は、他ユーザーにはプレゼントできない貴重なそざいです。");
  return true;
}

std::vector<Ref<Item>> PresentPickerScene::itemsToGive(const ClassInfo& kind, int atLeast) {
  return ItemUtil::getHaveItemsAsArray(Master::itemInfoManager()->findItemInfoByType(kind),
                                       atLeast);
}

QString PresentPickerScene::receiverNum(const ItemInfo& info) {
  // Only a count of zero is replaced: 0 pieces of something once had gives "1", 0 of something
  // never had gives "0", and 3 stays "3".
  int num = ItemInfoUtil::getOwnerHaveItemNum(info);
  return QString::number(num == 0 && OwnerDataLocator::get()->isGot(info) ? 1 : num);
}
