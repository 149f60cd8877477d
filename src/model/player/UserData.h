#pragma once

#include "model/activity/Errand.h"
#include "model/activity/MakeItem.h"
#include "model/activity/Travel.h"
#include "model/deco/DecoLayout.h"
#include "model/museum/Museum.h"
#include "model/player/ChangeValues.h"
#include "model/player/DailyCounter.h"
#include "model/player/Equipments.h"
#include "model/player/PersonalityInfo.h"
#include "model/player/PlayerSettings.h"
#include "model/reward/LoginStamp.h"
#include "platform/base/Signal.h"
#include "quorbi/model/DisableAds.h"
#include "quorbi/model/SocialNames.h"
#include "quorbi/util/BitSet.h"

class ItemInfoClothes;
class LoginCampaign;
class NoticeInfo;
class StampInfo;

/// A player as the server knows him: his creature, his things, his room, his friends. The player's
/// own record is `viewer()`; those of others are made the same way and belong to whoever asked.
///
/// The server owns every value. The record takes in what it says has changed
/// (`applyChangeValues`), tells the screens, and answers questions. Each record has its own
/// signals, and the player's own one is replaced when it is loaded anew.
class UserData : public Object {
 public:
  static constexpr const char* ID_TEKIPOMUL = "tekipomul";      // the operator's creature
  static constexpr const char* ID_KURAGEPOMUL = "kuragepomul";  // the jellyfish that guides
  static constexpr int INITIAL_MAX_MATERIAL_NUM = 30;

  /// The player himself; an empty record until his has come.
  static const Ref<UserData>& viewer();
  static void setViewer(const Ref<UserData>& userData);

  // Who he is.
  QString id, personId;  // here, and on the platform
  QString skyfallId;     // at the offer wall
  QString pomulName = "", userName = "", message, friendMessage;
  QString personality;  // the name of a `PersonalityInfo`

  // Levels.
  int level = 0, exp = 0;
  int shopLevel = 0, collectedItems = 0;
  int atelierLevel = 0, atelierExp = 0, atelierNeedExp = 0;
  int travelLevel = 0, travelExp = 0, travelNeedExp = 0;

  int hungry = 0, clean = 0, fatigue = 0;

  // Money and points.
  int tolmi = 0, medal = 0, mile = 0;
  int kmoney = 0, freeKmoney = 0, premiumKmoney = 0, purchasedKmoney = 0;  // all, and its parts
  int friendPoint = 0, memoriesPoint = 0, talkPoint = 0, kingPoint = 0, personalityChangePoint = 0;

  // Stroking.
  int strokePower = 0, maxStrokePower = 0;
  int strokePowerEx = 0;  // spent once the other is gone
  int strokeBonusTolmi = 0, strokeBonusRate = 0;
  QDateTime nextStrokeable, nextStrokePowerRecovery;
  DailyCounter strokeMileCounter;  // strokes of others' creatures that paid miles today

  int maxFriendNum = 0, maxMaterialNum = 0, materialNum = 0;

  BitSet flags;                  // by `FlagId`
  BitSet certs;                  // by certificate
  std::vector<QString> scripts;  // of certificates, yet to be played

  // Things. Wishes have their item and number at the same place.
  std::unordered_map<int, Ref<Item>> items;
  std::vector<int> wishItemIds, wishItemNum;

  // What he is at.
  Work work;
  std::map<int, Ref<WorkRank>> workRanks;
  DailyCounters dailyWorkCounters;  // by job
  Travel travel;
  int kmoneyTravelCount = 0;  // outings paid with K-money on that day
  QDateTime kmoneyTravelDate;
  bool enableFreeTravel = false;
  MakeItem makeItem;

  Equipments equipments;
  DecoLayout decoLayout;
  bool hidePartyRoom = false;

  // Other players.
  std::vector<QString> friendIds, blacklistIds, favoUserIds;
  Ref<Relationship> relationship;  // how the viewer stands to this player
  SocialNames socialNames;
  ActionRestriction actionRestriction;
  NotificationConfig notificationConfig;
  std::map<QString, QString> collabUserIds;  // his id in each game that takes part
  QDateTime textInputRestriction;
  QDateTime accessed, created;

  // Effects that end, and offers that come back.
  QDateTime happyFlowerExpire, friendBadgeExpire, hideAdExpire, hideBannerExpire;
  bool enablePetitFriendBadge = false;
  QDateTime availablePetitFriendBadge, availableReplaceGift, availableFreeTolmi;
  QDateTime availableFreeRecovery, availableShortenMakeItem, availableFreeTravel;
  QDateTime lastFourkomaBonus, lastFourkomaShare, lastPhotoBonus;
  int availableRewardVideo = 0;
  QDateTime lastRewardVideoAvailable;

  // The material shop, the museum, stamps.
  QDateTime bottaShopCreateAt;
  DailyCounter bottaShopTolmiCounter, bottaShopKmoneyCounter;
  std::optional<DailyCounter> bottaShopFreeCounter;  // without it there is no free draw
  std::map<int, Ref<MuseumDonation>> museumDonations;
  std::map<int, MuseumViewedScript> museumViewedScripts;
  int normalDonateKind = 0;
  std::vector<Ref<LoginStamp>> loginStamps;
  std::vector<int> stamps;          // unlocked, by rising number
  std::vector<int> stampHistories;  // the last used one first

  int lastNoticeId = 0, kiyakuVersion = 0, interstitialInterval = 0;
  DisableAds disableAds;

  Ref<ChangeValues> changeValues;  // came with the record, yet to be applied
  FIELDS(id, personId, skyfallId, pomulName, userName, message, friendMessage, personality, level,
         exp, shopLevel, collectedItems, atelierLevel, atelierExp, atelierNeedExp, travelLevel,
         travelExp, travelNeedExp, hungry, clean, fatigue, tolmi, medal, mile, kmoney, freeKmoney,
         premiumKmoney, purchasedKmoney, friendPoint, memoriesPoint, talkPoint, kingPoint,
         personalityChangePoint, strokePower, maxStrokePower, strokePowerEx, strokeBonusTolmi,
         strokeBonusRate, nextStrokeable, nextStrokePowerRecovery, strokeMileCounter, maxFriendNum,
         maxMaterialNum, materialNum, flags, certs, scripts, items, wishItemIds, wishItemNum, work,
         workRanks, dailyWorkCounters, travel, kmoneyTravelCount, kmoneyTravelDate,
         enableFreeTravel, makeItem, equipments, decoLayout, hidePartyRoom, friendIds, blacklistIds,
         favoUserIds, relationship, socialNames, actionRestriction, notificationConfig,
         collabUserIds, textInputRestriction, accessed, created, happyFlowerExpire,
         friendBadgeExpire, hideAdExpire, hideBannerExpire, enablePetitFriendBadge,
         availablePetitFriendBadge, availableReplaceGift, availableFreeTolmi, availableFreeRecovery,
         availableShortenMakeItem, availableFreeTravel, lastFourkomaBonus, lastFourkomaShare,
         lastPhotoBonus, availableRewardVideo, lastRewardVideoAvailable, bottaShopCreateAt,
         bottaShopTolmiCounter, bottaShopKmoneyCounter, bottaShopFreeCounter, museumDonations,
         museumViewedScripts, normalDonateKind, loginStamps, stamps, stampHistories, lastNoticeId,
         kiyakuVersion, interstitialInterval, disableAds, changeValues)

  QDateTime getDate;  // when this record came; the older, the less it can be relied on
  double asked = 0;   // the moment the server was asked for it; what was done before is in it
  /// One more of what the server counts too, when it says that it has done what was begun at that
  /// moment of `Clock::now`.
  void count(DailyCounter& counter, double begun) const;

  bool readJson(const QJsonValue& json);

  /// False for the empty record that stands in for the player's until that has come.
  bool isLoaded() const { return !id.isEmpty(); }
  bool isUsable() const { return isLoaded(); }

  bool isTekipomul() const { return id == ID_TEKIPOMUL; }
  bool isKuragepomul() const { return id == ID_KURAGEPOMUL; }
  /// The server left out the items. `setItems` adds them.
  bool isLightData() const { return isLight_; }
  void setItems(std::unordered_map<int, Ref<Item>> items);

  // Changes.

  /// Fired once a whole change is in.
  Signal<Ref<ChangeValues>, Ref<UserData>> sigChangeValues;
  /// A change of materials makes it possible to make something that the player wishes for.
  Signal<const std::vector<Ref<ItemInfoRecipe>>&> sigMakableWishItem;

  /// Takes in what an action has changed, and gives it back. Once for each: a second time it would
  /// take wishes off again. When the answers to several `mayCross`, each adds its own part. It doesn't
  /// tell again of a level or a certificate that catching up has told of.
  Ref<ChangeValues> applyChangeValues(const Ref<ChangeValues>& changes, bool mayCross = false);
  /// Becomes as a later record of the same player says, and gives back what that has changed. So
  /// whoever follows this one also hears of what got lost on the way, or was done on another
  /// device. Of levels and certificates that tells by itself.
  Ref<ChangeValues> catchUpWith(const UserData& later, bool tellsOfAwards);

  // Items. An item that isn't there counts 0.

  Ref<Item> getItem(int itemInfoId) const;  // or null
  Ref<Item> getItem(const ItemInfo& itemInfo) const;
  Ref<Item> getOrCreateItem(int itemInfoId);
  Ref<Item> getOrCreateItem(const ItemInfo& itemInfo);
  int countItem(int itemInfoId) const;
  /// The same, but the simplest food and bath never run out.
  int getHaveItemNum(int itemInfoId) const;
  bool isGot(const ItemInfo& itemInfo) const;  // has ever had one
  bool itemAddable(const ItemInfo& itemInfo, int num) const;
  Ref<Item> setItemNum(int itemInfoId, const ItemChangeValue& change, bool mayCross = false);
  /// He has all that the recipe takes, and may still use it.
  bool isMakable(const ItemInfoRecipe& recipe) const;

  std::vector<Ref<WishItem>> wishItems() const;
  Ref<WishItem> getWishItem(const Ref<ItemInfo>& info) const;

  // Activities.

  bool isWorking() const { return work.workInfoId != WorkInfo::ID_NO_WORK; }
  bool isTraveling() const { return travel.travelInfoId != TravelInfo::ID_NO_TRAVEL; }
  Errand errand() const;
  bool isMaking() const { return makeItem.recipeId != ItemInfoRecipe::ID_NO_RECIPE; }
  Ref<WorkRank> getWorkRank(const WorkInfo& workInfo) const;
  Ref<WorkRank> getOrCreateWorkRank(const WorkInfo& workInfo);
  bool isCompleteFirstWork() const;
  int calcKmoneyTravelCount() const;  // today's
  bool isKmoneyTravelAvailable() const;
  bool isAvailableFreeTravel() const;

  // Levels and experience.

  bool isMaxLevel() const;
  bool isMaxShopLevel() const;
  // So many kinds of items collected bring the next shop level, and brought the present one.
  int nextShopLvNeedItems() const;
  int currentShopLvNeedItems() const;
  bool enableDecoItem() const { return level >= 9; }
  bool enableAtelier() const { return level >= 9; }
  /// What the creature gains from food or a bath that is worth so much.
  int calcExp(int exp) const;
  bool isAvailableTalk() const { return talkPoint > 0; }
  /// The way to the first decorated room begins at level 9, when the opening is over, and has an
  /// end.
  bool isDecoTutorialDone() const;
  bool isInDecoTutorial() const;

  // Effects and offers.

  bool isEnableFriendBadge() const;
  bool isEnableHappyFlower() const;
  bool isEnableHideAd() const;
  bool isEnableHideBanner() const;
  bool isStrokeable() const;
  bool isReceivedFourkomaBonus() const;
  bool isReceivedFourkomaShareBonus() const;
  bool isReceivedPhotoBonus() const;
  bool isAvailableFreePetitFriendBadge() const;
  bool isAvailableReplaceGift() const;
  bool isAvailableFreeTolmi() const;
  bool isAvailableFreeRecovery() const;
  bool isAvailableShortenMakeItem() const;
  /// Less than a day is left of it.
  bool canExpandHideBannerExpire() const;
  int numOfDaysSinceAvailability() const;  // of the material shop

  // Limits.

  int hasMaterialNum() const { return materialNum; }
  bool isMaterialNumFull() const { return materialNum >= maxMaterialNum; }
  bool isExpandMaxMaterialNum() const;  // the bag has been made larger
  Ref<KingBonus> kingBonus() const;     // null below the first tier
  Ref<KingBonus> nextKingBonus() const;
  int maxFriendPoint() const;
  int maxMile() const;
  int maxRoomLayout() const;
  int strokeMileRate() const;
  int strokeMileDailyLimit() const;
  std::vector<Ref<ReduceMakeTime>> allReduceMakeTime() const;

  // Certificates, notices, stamps. Null stands for what the tables lack.

  std::vector<Ref<CertInfo>> achievedCertInfo() const;
  std::vector<Ref<CertInfo>> notAchievedCertInfo() const;  // of those that are listed now
  std::vector<Ref<NoticeInfo>> executableNoticeInfo() const;
  std::vector<Ref<StampInfo>> getDefaultAvailableStamps() const;
  std::vector<Ref<StampInfo>> getBonusStamps() const;
  std::vector<Ref<StampInfo>> getStampHistories() const;
  void addStampHistory(const Ref<StampInfo>& stampInfo);

  // Others, and how he shows himself.

  bool isFriend(const QString& userId) const;
  bool containsBlacklist(const QString& userId) const;
  bool containsFavoUsers(const QString& userId) const;
  bool showPartyRoom() const { return !hidePartyRoom; }
  bool showValentineRoom() const;
  static Ref<ItemInfoClothes> partyClothes();
  Ref<PersonalityInfo> personalityInfo() const;

  // The museum, and login campaigns.

  Ref<MuseumDonation> getMuseumDonation(const ItemInfo& material) const;
  Ref<MuseumDonation> getOrCreateMuseumDonation(const ItemInfo& material);
  /// Of the valuables that he has found.
  std::vector<Ref<MuseumDonation>> visibleValuableDonations();
  /// For the player's own record: what he has given, or could, of that type of materials.
  std::vector<Ref<MuseumDonation>> getMuseumDonationByType(int materialType) const;
  int getDonationTypeNum(int materialType) const;
  Ref<LoginStamp> getOrNullLoginStamp(const LoginCampaign& campaign) const;
  Ref<LoginStamp> getOrCreateLoginStamp(const LoginCampaign& campaign);

 protected:
  void setUp() override;

 private:
  Ref<ChangeValues> changesUntil(const UserData& later) const;
  void takeIn(ChangeValues& changes, bool mayCross);
  void applyCounters(ChangeValues& changes, bool mayCross);
  void applyDates(const ChangeValues& changes);
  void applyItems(const ChangeValues& changes, bool mayCross);
  void tellMakableWishes(const std::vector<Ref<ItemInfoRecipe>>& before);
  void takeOffWish(int itemInfoId, int num);

  bool isLight_ = true;
  Ref<ChangeValues> told_;  // by catching up with what had got lost
};
