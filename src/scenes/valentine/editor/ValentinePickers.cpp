/*
 * Adapts the lists of the room editor to the party room. The helpers at the top hold the shared
 * rules: which items are offered, which are locked by level and how many stand in the player's own
 * room. The three scenes call them from the hooks of their base classes, mostly after the base has
 * done its part, so that the lock is laid over the finished cell or info view.
 */
#include "scenes/valentine/editor/ValentinePickers.h"

#include "helper/item/EquipmentHelper.h"
#include "helper/item/ItemInfoUtil.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/Master.h"
#include "model/player/UserData.h"
#include "scenes/deco/DecoLayoutRoomContainer.h"

namespace {

Sort::List valentineSorts() {
  return {Sort::V2018_VALENTINE, Sort::V2018_SIMPLE,    Sort::V2018_JAPAN,   Sort::V2018_COOL,
          Sort::V2018_CUTE,      Sort::V2018_DELICIOUS, Sort::V2018_ANTIQUE, Sort::V2018_NATURAL,
          Sort::V2018_ANIMAL,    Sort::V2018_BRILLIANT, Sort::V2018_INTELI};
}

std::vector<Ref<Item>> usableItems(const ClassInfo& kind) {
  return ValentineUtil::getHaveUsableItemsAsArray(
      Master::itemInfoManager()->findItemInfoByType(kind));
}

// No item and materials count as unlocked, so callers may pass an empty selection.
bool isLockedByLevel(const Ref<ItemInfo>& info) {
  return info && !ItemInfoUtil::isMaterial(*info) && ValentineUtil::checkLockedItem(*info);
}

void darkenIfLocked(ItemIconButton& cell) {
  if (isLockedByLevel(cell.itemInfo())) cell.icon()->darkenIcon();
}

/// The notice is made beside the button when it is first needed.
void showLock(const Ref<ItemInfo>& info, TmButton& btnChange, Ref<Container>& notice) {
  // Runs at every change of the selection, so it has to undo the lock of the item before as well
  // as set a new one.
  bool isLocked = isLockedByLevel(info);
  // A hidden button is left alone; a visible one is enabled again when the new item isn't locked.
  if (btnChange.visible()) btnChange.setEnabled(!isLocked);
  if (notice) notice->setVisible(isLocked);
  // Past this point `info` is not null, since a null item is never locked.
  if (!isLocked) return;
  // The caller keeps the notice through the reference, so it is made once and afterwards only
  // shown, hidden and given new text.
  if (!notice) {
    notice = btnChange.parent()->addChild(Art::make("valentine/parts.svg#AlertYellowText"));
    notice->setPosition(btnChange.x(), btnChange.y() - 12);
  }
  notice->find<Text>("tfText")->setText(
      "『" + ValentineUtil::getParameterKey(*info) + "』は\nバレンタインレベル\n" +
      QString::number(ValentineUtil::getNeedValentineLevelForUseItem(*info)) + "以上で配置可能");
}

int placedAtHome(const ItemInfo& info) {
  // Outside the event's period this is 0, and what stands at home doesn't limit the party room.
  return ValentineUtil::isInperiod() ? UserData::viewer()->decoLayout.getPlacedNum(info) : 0;
}

}  // namespace

// Equipment.

std::vector<Ref<Item>> SelectValentinePartyItemScene::getItems(const ClassInfo& kind) const {
  return usableItems(kind);
}

Sort::List SelectValentinePartyItemScene::availableSorts() const {
  return valentineSorts();
}

Ref<ItemIconButton> SelectValentinePartyItemScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = SelectItemWhenLayoutScene::createItemIconButton(slot);
  // Cells are darkened when they are made and again at each refresh, because a refresh can bring
  // another item into the same cell.
  darkenIfLocked(*cell);
  return cell;
}

void SelectValentinePartyItemScene::onRefreshItemIconButton(ItemIconButton& cell,
                                                            const Ref<ItemInfo>&, const Value&) {
  darkenIfLocked(cell);
}

void SelectValentinePartyItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  // The base fills the view first; `showLock` then has the last word on whether the button can be
  // pressed.
  SelectItemWhenLayoutScene::refreshInfoView(info, data);
  showLock(info, *view_->btnChange, alertText_);
}

bool SelectValentinePartyItemScene::checkDisableEquipItemNum(const ItemInfoEquipment& info) const {
  // The player's own equipment matters only while the event runs. Then an item is refused if the
  // only one he has is in use in his own room.
  return ValentineUtil::isInperiod() &&
         EquipmentHelper::isOnlyOneIn(UserData::viewer()->equipments, info);
}

QString SelectValentinePartyItemScene::itemNumErrorText() const {
  return "アイテムは自分の部屋に配置されているので、パーティールームに配置できません。";
}

// Decorations.

std::vector<Ref<Item>> SelectValentinePartyDecoItemScene::getItems(const ClassInfo& kind) const {
  return usableItems(kind);
}

Sort::List SelectValentinePartyDecoItemScene::availableSorts() const {
  return valentineSorts();
}

Ref<ItemIconButton> SelectValentinePartyDecoItemScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = SelectDecoItemScene::createItemIconButton(slot);
  darkenIfLocked(*cell);
  return cell;
}

void SelectValentinePartyDecoItemScene::onRefreshItemIconButton(ItemIconButton& cell,
                                                                const Ref<ItemInfo>& info,
                                                                const Value& data) {
  SelectDecoItemScene::onRefreshItemIconButton(cell, info, data);
  // Comes after the base's refresh, so that the darkening is applied to the icon as the base
  // leaves it.
  darkenIfLocked(cell);
}

void SelectValentinePartyDecoItemScene::refreshInfoView(const Ref<ItemInfo>& info,
                                                        const Value& data) {
  SelectDecoItemScene::refreshInfoView(info, data);
  showLock(info, *view_->btnChange, alertText_);
}

int SelectValentinePartyDecoItemScene::getPlacedNum(const ItemInfo& info) const {
  // With two in the party room and one at home this gives 3 during the event, and 2 outside its
  // period.
  return placedInRoom(info) + placedAtHome(info);
}

QString SelectValentinePartyDecoItemScene::itemNumErrorText(const ItemInfo& info) const {
  QString text = "持っているアイテムは、すべて部屋に配置しています。";
  // The split by room is added only during the event, as the count at home is always 0 otherwise.
  if (!ValentineUtil::isInperiod()) return text;
  return text + QString("\n\nパーティールームの配置数: %1個\n自分の部屋の配置数: %2個\n")
                    .arg(placedInRoom(info))
                    .arg(placedAtHome(info));
}

Sort::List SelectValentinePartyLayoutedDecoItemScene::availableSorts() const {
  return valentineSorts();
}

int SelectValentinePartyLayoutedDecoItemScene::getPlacedNum(const ItemInfo& info) const {
  // The same sum as in the list of decorations to add, so both lists show the same number for an
  // item.
  return placedInRoom(info) + placedAtHome(info);
}
