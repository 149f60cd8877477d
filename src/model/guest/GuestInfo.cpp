/*
 * Works out what guests bring from the master tables: gifts, level bonuses, script paths and their
 * part in the viewed event. A level bonus takes two steps: the level's row offers one type for
 * each value of `levelBonusType`, and that type's reward code then says where the gift comes from.
 */
#include "model/guest/GuestInfo.h"

#include "model/ContentPath.h"
#include "model/Lookups.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/guest/PartyManager.h"

Ref<Item> GuestReward::createItem(double multiple) const {
  // Clamping comes before the cast, since casting a double beyond int's range is undefined. The
  // cast drops the fraction: 2.5 times 3 gives 7.
  return Item::create(itemInfoId, static_cast<int>(std::clamp(num * multiple, -1e9, 1e9)));
}

bool GuestWishInfo::readJson(const QJsonValue& json) {
  if (!Json::readFields(json, *this)) return false;
  dropUnlessPlain(startScript);
  dropUnlessPlain(completeScript);
  return true;
}

QString GuestWishInfo::startScriptPath() const {
  return contentPath("/script/guest/wish_start/", startScript, ".tlk");
}

QString GuestWishInfo::completeScriptPath() const {
  return contentPath("/script/guest/wish_complete/", completeScript, ".tlk");
}

bool GuestInfo::readJson(const QJsonValue& json) {
  if (!Json::readFields(json, *this)) return false;
  dropUnlessPlain(charaSwf);
  dropUnlessPlain(iconSwf);
  return true;
}

Ref<GuestInfo> GuestInfo::getGuestById(int id) {
  return Master::partyManager()->getGuestInfoById(id);
}

GuestLevelUpBonus GuestInfo::getLevelUpBonus(int level) const {
  // Level 1 is where friendship starts, so it brings nothing.
  Ref<GuestLevelInfo> row = level > 1 ? Master::partyManager()->getGuestLevelInfo(level) : nullptr;
  Ref<GuestBonusType> type = row ? atPosition(row->bonusTypes, levelBonusType - 1LL) : nullptr;
  if (!type) return {};
  switch (type->reward) {
    case GuestBonusType::REWARD_SPECIAL_ITEM: {
      // One entry for every ten levels: 10 gives position 0, 25 gives 1. Levels 2 to 9 give -1 and
      // so no bonus.
      int at = level / 10 - 1;
      if (at < 0 || at >= std::ssize(levelUpBonus)) return {};
      return {Item::create(levelUpBonus[at].itemInfoId, levelUpBonus[at].num), nullptr};
    }
    case GuestBonusType::REWARD_ITEM:
      return {type->item, nullptr};
    case GuestBonusType::REWARD_ADD_NUM:
    case GuestBonusType::REWARD_ADD_SCORE:
      // There is no item here; the caller reads the amounts from the type itself.
      return {nullptr, type};
    default:
      // Codes from 1 on count the guest's own rewards, so 3 asks for position 2.
      Ref<GuestReward> reward = atPosition(rewards, type->reward - 1LL);
      return {reward ? reward->createItem(type->numMultiple) : nullptr, nullptr};
  }
}

Ref<PartyEventGuestInfo> GuestInfo::getCurrentEventGuestInfo() const {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  return event ? event->getPartyEventGuestInfo(id) : nullptr;
}
