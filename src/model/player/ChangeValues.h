#pragma once

#include "model/activity/Work.h"
#include "model/reward/KingBonus.h"
#include "model/social/Relationship.h"

class CertInfo;
class PersonalityInfo;

/// What became of one number. On the wire: [before, now, added].
struct ChangeValue {
  int prev = 0, current = 0;
  int add = 0;  // negative when taken
  LIST_FIELDS(prev, current, add)

  bool isChanged() const { return add != 0; }
  /// The number before and after it, when it's `now`: the server leaves out what stays as it is.
  int before(int now) const { return isChanged() ? prev : now; }
  int after(int now) const { return isChanged() ? current : now; }
};

/// What became of the number of one item. On the wire also: when the player first got one.
struct ItemChangeValue : ChangeValue {
  QDateTime getDate;
  MORE_FIELDS(ChangeValue, getDate)
};

/// All that one action has changed for the player. The server sends it, `UserData` applies it, and
/// the screens show it. What it doesn't speak of stays as it was.
class ChangeValues : public Object {
 public:
  // Numbers of the player's record.
  ChangeValue hungry, fatigue, clean, exp, level;
  ChangeValue tolmi, medal, mile, memoriesPoint;
  ChangeValue kmoney, freeKmoney, premiumKmoney, purchasedKmoney;
  ChangeValue friendPoint, talkPoint, shopLevel;
  ChangeValue strokePower, maxStrokePower, strokeBonusTolmi, strokeBonusRate;
  ChangeValue maxFriendNum, personalityChangePoint, collectedItems, lastNoticeId, strokePowerEx;
  ChangeValue maxMaterialNum, materialNum, atelierLevel, atelierExp, atelierNeedExp;
  ChangeValue travelLevel, travelExp, travelNeedExp, availableRewardVideo, kingPoint;
  // Numbers of events, for their screens alone.
  ChangeValue v2018Level, v2018Exp, v2018NeedExp, partyEventLevel, partyEventExp;

  std::map<int, ItemChangeValue> items;

  QDateTime friendBadgeExpire, happyFlowerExpire, hideAdExpire, hideBannerExpire;
  QDateTime lastFourkomaBonus, lastFourkomaShare, lastPhotoBonus, lastRewardVideoAvailable;
  QDateTime nextStrokeable, nextStrokePowerRecovery, availablePetitFriendBadge;
  QDateTime availableFreeTravel, availableReplaceGift, availableFreeTolmi, availableFreeRecovery;
  QDateTime availableShortenMakeItem;

  QString personality;
  std::vector<int> turnOnFlags, turnOffFlags;
  std::vector<int> achievedCerts, unlockedWorks, unlockedStamps;
  Ref<WorkRank> workRank;
  Ref<Relationship> relationship;  // to another player whose creature was stroked
  std::vector<QString> addScripts, removeScripts;
  bool workJustReturned = false;
  Value additional;  // what else the call gives back, in a form of its own
  FIELDS(hungry, fatigue, clean, exp, level, tolmi, medal, mile, memoriesPoint, kmoney, freeKmoney,
         premiumKmoney, purchasedKmoney, friendPoint, talkPoint, shopLevel, strokePower,
         maxStrokePower, strokeBonusTolmi, strokeBonusRate, maxFriendNum, personalityChangePoint,
         collectedItems, lastNoticeId, strokePowerEx, maxMaterialNum, materialNum, atelierLevel,
         atelierExp, atelierNeedExp, travelLevel, travelExp, travelNeedExp, availableRewardVideo,
         kingPoint, v2018Level, v2018Exp, v2018NeedExp, partyEventLevel, partyEventExp, items,
         friendBadgeExpire, happyFlowerExpire, hideAdExpire, hideBannerExpire, lastFourkomaBonus,
         lastFourkomaShare, lastPhotoBonus, lastRewardVideoAvailable, nextStrokeable,
         nextStrokePowerRecovery, availablePetitFriendBadge, availableFreeTravel,
         availableReplaceGift, availableFreeTolmi, availableFreeRecovery, availableShortenMakeItem,
         personality, turnOnFlags, turnOffFlags, achievedCerts, unlockedWorks, unlockedStamps,
         workRank, relationship, addScripts, removeScripts, workJustReturned, additional)

  /// The tier that the player had before, if this took him to another one. Known once applied.
  Ref<KingBonus> prevKingBonus;

  // Null stands for what the tables lack.
  std::vector<Ref<CertInfo>> achievedCertInfo() const;
  std::vector<Ref<WorkInfo>> unlockedWorkInfo() const;
  Ref<PersonalityInfo> personalityInfo() const;
};
