/*
 * Decides for the party's pickers which items to list, how to sort them and which are still
 * locked. A lock compares the level that an item needs with the player's current party level, and
 * shows as a dim icon or a disabled button with a notice. Nothing is stored here, so the answers
 * follow the current event and level.
 */
#include "scenes/party/items/PartyItemRules.h"

#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "model/Master.h"
#include "model/player/UserData.h"
#include "ui/item/ItemIconButton.h"
#include "ui/party/AlertYellowText.h"
#include "zel/ui/component/TmButton.h"

std::vector<Ref<Item>> PartyItemRules::usableItems(const ClassInfo& kind) {
  std::vector<Ref<Item>> items;
  for (const Ref<ItemInfo>& info : Master::itemInfoManager()->findItemInfoByType(kind)) {
    if (!PartyEventUtil::enableAtPartyRoom(*info)) continue;
    Ref<Item> item = UserData::viewer()->getOrCreateItem(*info);
    // The item may be one he has none of, so the number decides.
    if (item->num >= 1) items.push_back(item);
  }
  return items;
}

Sort::List PartyItemRules::sorts() {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  return event ? Sort::getEventItemSorts(event) : Sort::List();
}

QString PartyItemRules::levelName() {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  return event ? event->level : QString();
}

bool PartyItemRules::isLocked(const ItemInfo& info) {
  // Reaching the level is enough: at level 5 an item that needs 5 is open, and one that needs 6 is
  // locked.
  return PartyEventUtil::getNeedEventLevelForUseItem(info) > PartyHelper::currentPartyLevel();
}

void PartyItemRules::darkenIfLocked(ItemIconButton& cell) {
  if (Ref<ItemInfo> info = cell.itemInfo())
    cell.icon()->setIconBrightness(isLocked(*info) ? 0.4 : 1);
}

void PartyItemRules::showLock(const Ref<ItemInfo>& info, TmButton& button,
                              AlertYellowText& notice) {
  bool locked = info && isLocked(*info);
  // Null hides the notice but leaves the button as it was.
  if (info) button.setEnabled(!locked);
  notice.setVisible(false);
  if (!locked) return;
  notice.showLock(PartyEventUtil::getParameterKey(*info), levelName(),
                  PartyEventUtil::getNeedEventLevelForUseItem(*info));
}
