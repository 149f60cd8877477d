#pragma once

#include "model/deco/DecoLayout.h"
#include "model/guest/GuestChangeValues.h"
#include "model/guest/PartyEventInfo.h"
#include "model/player/Equipments.h"

/// How a guest character stands to the player, in one party event.
class Guest : public Object {
 public:
  static constexpr int NO_WISH = -1;
  // Any other talk is that for reaching a level, and has its number.
  static constexpr int TALK_ID_FIRST_VISIT = -1, TALK_ID_ROOM_INVITE = -2;

  int id = 0, eventId = 0;
  int exp = 0, level = 0;
  int hungry = 0, clean = 0;
  int clothesId = 0;
  bool favorite = false;
  int visitCount = 0;
  int lastPartyEventExp = 0;
  int wishId = NO_WISH;
  bool wishScriptViewed = false;
  std::vector<int> talkIds;  // yet to be had
  std::vector<int> completeTalkIds, completeWishIds;
  QDateTime nextStrokeable;
  std::optional<GuestChangeValues> changeValues;  // the last ones
  // His own room.
  std::optional<Equipments> equipments;
  std::optional<DecoLayout> decoLayout;
  int satisfiedScore = 0, rewardNum = 0, giftCandidateNum = 0;
  FIELDS(id, eventId, exp, level, hungry, clean, clothesId, favorite, visitCount, lastPartyEventExp,
         wishId, wishScriptViewed, talkIds, completeTalkIds, completeWishIds, nextStrokeable,
         changeValues, equipments, decoLayout, satisfiedScore, rewardNum, giftCandidateNum)

  // Null when there is none.
  Ref<GuestInfo> guestInfo() const { return GuestInfo::getGuestById(id); }
  Ref<PartyEventGuestInfo> eventGuestInfo() const;
  Ref<GuestWishInfo> currentWish() const;

  // How far he can rise depends on the event that the player looks at.
  Ref<GuestLevelInfo> getNextGuestLevelInfo() const;  // null at the top
  int getNeedExp(int level) const;                    // 0 at the top
  int needNextLevelExp() const { return getNeedExp(level); }
  GuestLevelUpBonus getLevelUpBonus(const GuestBonusType& bonusType) const;

  bool isStrokeable() const;
  bool hasTalk(int talkId) const;
  void completeTalk(int talkId);

  QString toString() const override;

 private:
  Ref<PartyEventGuestInfo> inViewedEvent() const;
};
