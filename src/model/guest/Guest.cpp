/*
 * Answers what a guest wants, needs and may do, by joining its own state with the tables of
 * PartyManager and GuestInfo. Lookups that find nothing give null, 0 or an empty bonus.
 */
#include "model/guest/Guest.h"

#include "model/Lookups.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "zel/time/GameClock.h"

Ref<PartyEventGuestInfo> Guest::eventGuestInfo() const {
  // This goes by the guest's own eventId, whereas inViewedEvent takes the event that GuestInfo
  // holds to be current.
  Ref<PartyEventInfo> event = Master::partyManager()->getEventInfoById(eventId);
  return event ? event->getPartyEventGuestInfo(id) : nullptr;
}

Ref<PartyEventGuestInfo> Guest::inViewedEvent() const {
  Ref<GuestInfo> info = guestInfo();
  return info ? info->getCurrentEventGuestInfo() : nullptr;
}

Ref<GuestWishInfo> Guest::currentWish() const {
  Ref<GuestInfo> info = guestInfo();
  // Wishes count from 1, so wish 3 is at position 2.
  return info ? atPosition(info->wishes, wishId - 1LL) : nullptr;
}

Ref<GuestLevelInfo> Guest::getNextGuestLevelInfo() const {
  Ref<PartyEventGuestInfo> part = inViewedEvent();
  if (!part || part->maxLevel <= level) return nullptr;
  return Master::partyManager()->getGuestLevelInfo(level + 1);
}

int Guest::getNeedExp(int level) const {
  Ref<PartyEventGuestInfo> part = inViewedEvent();
  if (part && level >= part->maxLevel) return 0;
  // The experience stands with the level to be reached: level 4 reads the entry of 5. Outside the
  // event it is that of level 2, whatever level was asked for.
  Ref<GuestLevelInfo> next = Master::partyManager()->getGuestLevelInfo(part ? level + 1 : 2);
  return next ? next->needExp : 0;
}

GuestLevelUpBonus Guest::getLevelUpBonus(const GuestBonusType& bonusType) const {
  Ref<GuestInfo> info = guestInfo();
  // The level is that of the bonus, not the guest's own.
  return info ? info->getLevelUpBonus(bonusType.level) : GuestLevelUpBonus();
}

bool Guest::isStrokeable() const {
  // Without a time there is nothing to wait for.
  return !nextStrokeable.isValid() || nextStrokeable <= GameClock::now();
}

bool Guest::hasTalk(int talkId) const {
  return std::ranges::count(talkIds, talkId) > 0;
}

void Guest::completeTalk(int talkId) {
  // Takes out one entry per call, so a talk listed twice is still there for hasTalk. Among the
  // completed ones it is added just once, however often this is called.
  if (auto first = std::ranges::find(talkIds, talkId); first != talkIds.end()) talkIds.erase(first);
  if (std::ranges::count(completeTalkIds, talkId) == 0) completeTalkIds.push_back(talkId);
}

QString Guest::toString() const {
  return QString::asprintf(
      "Guest{id=%d,exp=%d,level=%d,hungry=%d,clean=%d,clothesId=%d,favorite=%s}", id, exp, level,
      hungry, clean, clothesId, favorite ? "true" : "false");
}
