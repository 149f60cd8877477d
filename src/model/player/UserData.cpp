/*
 * Keeps the one record of the player himself and answers questions about any record: what is
 * owned, which offers are open, which limits hold. `setViewer` swaps the player's record and
 * counts the changes of player, the number by which `PerPlayer` values notice that they are out of
 * date. Most answers are worked out at each call from the fields, the game's clock and the
 * `Master` tables, so an offer opens or lapses without a field being written. The `getOrCreate…`
 * methods add a missing entry to the record. Some checks take the tutorial, the level or a flag
 * from `viewer()` even when another player's record is asked.
 */
#include "model/player/UserData.h"

#include "model/Master.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/FlagId.h"
#include "model/player/PerPlayer.h"
#include "platform/time/Clock.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

namespace {

constexpr int LargestStack = 99;
constexpr qint64 Day = 86'400'000;

int changesOfPlayer = 0;

// Gives the slot itself, made with an empty record at first use, so that `viewer` never finds it
// unset and `setViewer` can write to it.
Ref<UserData>& present() {
  static Ref<UserData> viewer = make<UserData>();
  return viewer;
}

// A date that was never set counts as over, so an offer without one is open at once.
bool isOver(const QDateTime& date) {
  return !date.isValid() || date <= GameClock::now();
}
// The opposite default: an effect without an end date is not on. At the very moment of the date
// both this and `isOver` are true.
bool isStillOn(const QDateTime& end) {
  return end.isValid() && GameClock::now() <= end;
}
bool isToday(const QDateTime& date) {
  return DateUtil::isSameDay(date, GameClock::now());
}

template <class List, class T>
bool contains(const List& list, const T& element) {
  return std::find(list.begin(), list.end(), element) != list.end();
}

template <class T, class Key>
Ref<T> find(const std::map<Key, Ref<T>>& map, const Key& key) {
  auto found = map.find(key);
  return found == map.end() ? nullptr : found->second;
}

}  // namespace

// The reference is to the slot, not to one record: after `setViewer` it shows the new one. Whoever
// needs the same record for longer must copy the `Ref`.
const Ref<UserData>& UserData::viewer() {
  return present();
}

// Null puts an empty record in place, so the viewer is never null.
void UserData::setViewer(const Ref<UserData>& userData) {
  Ref<UserData> before = std::exchange(present(), userData ? userData : make<UserData>());
  // Filling the empty record is no change of player, nor is loading the same id anew. Going from
  // player A to none counts once, and from none to B doesn't count again.
  if (before->isLoaded() && before->id != present()->id) ++changesOfPlayer;
}

int playerChanges() {
  return changesOfPlayer;
}

void UserData::setUp() {
  Object::setUp();
  getDate = GameClock::now();
}

// What was begun before the record was asked for is already in its numbers and would be counted
// twice. Otherwise the increment gets the game's time at which the action began: the offset is
// negative, so something begun 2000 ms ago is dated two seconds before the game's now. That way an
// action begun just before midnight belongs to the day before.
void UserData::count(DailyCounter& counter, double begun) const {
  if (begun < asked) return;
  // The game's date may have been put right meanwhile.
  counter.increment(GameClock::now().addMSecs(qint64(begun - Clock::now())));
}

bool UserData::readJson(const QJsonValue& json) {
  if (!json.isObject()) return false;
  QJsonObject player = json.toObject();
  // Missing items must be told apart from an empty list: only the first makes the record a light
  // one.
  isLight_ = !player.contains("items");
  // Both fields are maps by number, so the entries are regrouped under that key before
  // `readFields` takes them.
  player["museumDonations"] = keyedBy("itemInfoId", player["museumDonations"]);
  player["museumViewedScripts"] = keyedBy("id", player["museumViewedScripts"]);
  Json::readFields(player, *this);
  if (pomulName.isNull()) pomulName = "";
  if (userName.isNull()) userName = "";
  // Has to follow `readFields`, which brings the id that is tested here and would overwrite the
  // level.
  if (isKuragepomul()) level = 99999;
  return true;
}

// Replaces the whole map, and whatever was in it is gone.
void UserData::setItems(std::unordered_map<int, Ref<Item>> all) {
  items = std::move(all);
  isLight_ = false;
}

Ref<Item> UserData::getItem(int itemInfoId) const {
  auto found = items.find(itemInfoId);
  return found == items.end() ? nullptr : found->second;
}

Ref<Item> UserData::getItem(const ItemInfo& itemInfo) const {
  return getItem(itemInfo.id);
}

// `items[...]` puts a null entry in place, which is filled at once through the reference. Since
// `countItem` reads entries without a null test, none may stay null.
Ref<Item> UserData::getOrCreateItem(int itemInfoId) {
  Ref<Item>& item = items[itemInfoId];
  if (!item) item = Item::create(itemInfoId, 0);
  return item;
}

Ref<Item> UserData::getOrCreateItem(const ItemInfo& itemInfo) {
  return getOrCreateItem(itemInfo.id);
}

int UserData::countItem(int itemInfoId) const {
  auto found = items.find(itemInfoId);
  return found == items.end() ? 0 : found->second->num;
}

// The result for the two endless items is already the largest int, so adding to it would overflow.
int UserData::getHaveItemNum(int itemInfoId) const {
  constexpr int DefaultFood = 0, DefaultBath = 7000;
  return itemInfoId == DefaultFood || itemInfoId == DefaultBath ? INT_MAX : countItem(itemInfoId);
}

// Goes by the date and not by the number, so an item that has been used up to 0 still counts as
// got.
bool UserData::isGot(const ItemInfo& itemInfo) const {
  Ref<Item> item = getItem(itemInfo);
  return item && item->getDate.isValid();
}

// The sum is taken in 64 bits so that a huge `num` can't overflow. With 95 in the bag, 4 more fit
// and 5 don't.
bool UserData::itemAddable(const ItemInfo& itemInfo, int num) const {
  return qint64(countItem(itemInfo.id)) + num <= LargestStack;
}

bool UserData::isMakable(const ItemInfoRecipe& recipe) const {
  for (const Ref<Item>& needed : recipe.needItems) {
    if (countItem(needed->itemInfoId) < needed->num) return false;
  }
  return !recipe.checkOverAvailableTimes(*this);
}

// Builds new objects at each call, so a change to one doesn't reach the record. A wish whose
// number is missing from the second list gets 0 instead of reading past its end.
std::vector<Ref<WishItem>> UserData::wishItems() const {
  std::vector<Ref<WishItem>> wishes;
  for (size_t i = 0; i < wishItemIds.size(); ++i) {
    auto wish = make<WishItem>();
    wish->itemInfoId = wishItemIds[i];
    wish->num = i < wishItemNum.size() ? wishItemNum[i] : 0;
    wish->isAcuallyWished = true;
    wishes.push_back(wish);
  }
  return wishes;
}

Ref<WishItem> UserData::getWishItem(const Ref<ItemInfo>& info) const {
  if (!info) return nullptr;
  for (const Ref<WishItem>& wish : wishItems()) {
    if (wish->itemInfoId == info->id) return wish;
  }
  return nullptr;
}

// Work goes before travel: if both were set, only the work would be told. With neither, the errand
// is a default one.
Errand UserData::errand() const {
  if (isWorking()) return {.workInfoId = work.workInfoId, .end = work.endDate};
  if (isTraveling()) return {.travelInfoId = travel.travelInfoId, .end = travel.endDate};
  return {};
}

Ref<WorkRank> UserData::getWorkRank(const WorkInfo& workInfo) const {
  return find(workRanks, workInfo.id);
}

// `rank` refers to the place in the map, so assigning to it stores the new rank there.
Ref<WorkRank> UserData::getOrCreateWorkRank(const WorkInfo& workInfo) {
  Ref<WorkRank>& rank = workRanks[workInfo.id];
  if (!rank) {
    rank = make<WorkRank>();
    rank->workInfoId = workInfo.id;
  }
  return rank;
}

bool UserData::isCompleteFirstWork() const {
  return flags.get(FlagId::COMPLETE_FIRST_WORK);
}

// The stored count belongs to the day of `kmoneyTravelDate`. On another local day it is taken as
// 0, so nobody has to reset it at midnight: 3 outings dated yesterday give 0 today.
int UserData::calcKmoneyTravelCount() const {
  bool today = kmoneyTravelDate.isValid() &&
               kmoneyTravelDate.toLocalTime().date() == GameClock::now().toLocalTime().date();
  return today ? kmoneyTravelCount : 0;
}

bool UserData::isKmoneyTravelAvailable() const {
  return calcKmoneyTravelCount() < Master::versions()->dailyKmoneyTravelLimit;
}

// Needs a running campaign, no free outing granted already, the waiting time over and nobody on
// the way. The tutorial is looked up in the player's own record, the rest of the fields in this
// one.
bool UserData::isAvailableFreeTravel() const {
  return Master::getCampaignManagerInterval().isDuring(GameClock::now()) && !enableFreeTravel &&
         isOver(availableFreeTravel) && viewer()->isDecoTutorialDone() && !isTraveling();
}

bool UserData::isMaxLevel() const {
  return level >= static_cast<int>(Master::versions()->maxLevel);
}

bool UserData::isMaxShopLevel() const {
  return shopLevel == Master::maxShopLevel();
}

// `needs[n]` is what leads from level n to n + 1. With needs of 5, 12 and 30, level 1 has 12 ahead
// and, in `currentShopLvNeedItems`, 5 behind. Both give 0 at the top level and for a level outside
// the list.
int UserData::nextShopLvNeedItems() const {
  const std::vector<int>& needs = Master::shopLvlUpNeedNum();
  if (isMaxShopLevel() || shopLevel < 0 || shopLevel >= static_cast<int>(needs.size())) return 0;
  return needs[shopLevel];
}

int UserData::currentShopLvNeedItems() const {
  const std::vector<int>& needs = Master::shopLvlUpNeedNum();
  if (isMaxShopLevel() || shopLevel < 1 || shopLevel > static_cast<int>(needs.size())) return 0;
  return needs[shopLevel - 1];
}

// Scales the gain by level, so that the same food brings less the further the creature is. At
// level 10 outside a campaign, 20 gives 20 * 2 / 3 = 13, and 39 under the happy flower.
int UserData::calcExp(int exp) const {
  struct Factor {
    int times, parts;
  };
  struct Row {
    int upToLevel;
    Factor inCampaign, usual;
  };
  // Rows must rise by level, since the first one that reaches the level is taken. The `INT_MAX`
  // row ends the search for any level.
  static constexpr Row rows[] = {
      {1, {3, 1}, {3, 1}},  {2, {3, 1}, {2, 1}},       {4, {2, 1}, {3, 2}},  {6, {3, 2}, {1, 1}},
      {8, {3, 2}, {4, 5}},  {9, {4, 3}, {3, 4}},       {10, {6, 5}, {2, 3}}, {11, {6, 5}, {3, 5}},
      {12, {1, 1}, {1, 2}}, {13, {1, 1}, {9, 20}},     {15, {4, 5}, {2, 5}}, {17, {3, 4}, {1, 3}},
      {20, {3, 5}, {1, 4}}, {INT_MAX, {1, 2}, {1, 6}},
  };
  constexpr int LeastToScale = 5;
  // Gains below 5 are left unscaled.
  if (exp >= LeastToScale) {
    const Row* row = rows;
    while (level > row->upToLevel) ++row;
    Factor factor = Master::isLevelupCampaign() ? row->inCampaign : row->usual;
    // Multiplies before it divides, as the integer division drops the rest.
    exp = exp * factor.times / factor.parts;
  }
  // Something is always gained: 5 * 1 / 6 would be 0 at level 21 and becomes 1. Tripling comes
  // after this, so the least under the happy flower is 3.
  exp = std::max(exp, 1);
  return isEnableHappyFlower() ? exp * 3 : exp;
}

bool UserData::isDecoTutorialDone() const {
  return flags.get(FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END);
}

bool UserData::isInDecoTutorial() const {
  return enableDecoItem() && flags.get(FlagId::COMPLETE_OPENING_TUTORIAL) && !isDecoTutorialDone();
}

bool UserData::isEnableFriendBadge() const {
  return isStillOn(friendBadgeExpire);
}
bool UserData::isEnableHappyFlower() const {
  return isStillOn(happyFlowerExpire);
}
bool UserData::isEnableHideAd() const {
  return isStillOn(hideAdExpire);
}
bool UserData::isEnableHideBanner() const {
  return isStillOn(hideBannerExpire);
}
bool UserData::isStrokeable() const {
  return isOver(nextStrokeable);
}
bool UserData::isReceivedFourkomaBonus() const {
  return isToday(lastFourkomaBonus);
}
bool UserData::isReceivedFourkomaShareBonus() const {
  return isToday(lastFourkomaShare);
}

// With the viewer's `DEV_FLAG` set, the bonus never counts as received, whatever the date says.
bool UserData::isReceivedPhotoBonus() const {
  return !viewer()->flags.get(FlagId::DEV_FLAG) && isToday(lastPhotoBonus);
}

// Not offered while a badge is in effect or a small one is enabled, even if the waiting time is
// over.
bool UserData::isAvailableFreePetitFriendBadge() const {
  return !isEnableFriendBadge() && !enablePetitFriendBadge && isOver(availablePetitFriendBadge);
}

bool UserData::isAvailableReplaceGift() const {
  return isOver(availableReplaceGift) && viewer()->isDecoTutorialDone();
}

bool UserData::isAvailableFreeTolmi() const {
  return isOver(availableFreeTolmi);
}
bool UserData::isAvailableFreeRecovery() const {
  return isOver(availableFreeRecovery);
}
bool UserData::isAvailableShortenMakeItem() const {
  return isOver(availableShortenMakeItem);
}

// True with 23 hours left, false with exactly 24 or more. Without a date, or after it, the answer
// is true as well.
bool UserData::canExpandHideBannerExpire() const {
  return !hideBannerExpire.isValid() || hideBannerExpire.addMSecs(-Day) < GameClock::now();
}

// Counts full spans of 24 hours, not dates in the calendar: 47 hours make 1.
int UserData::numOfDaysSinceAvailability() const {
  if (!bottaShopCreateAt.isValid()) return 0;
  return static_cast<int>(bottaShopCreateAt.msecsTo(GameClock::now()) / Day);
}

// More than ten places above the first size are needed without the flag: 40 is not yet an expanded
// bag, 41 is.
bool UserData::isExpandMaxMaterialNum() const {
  return flags.get(FlagId::EXPAND_MATERIAL_NUM_BY_KMONEY) ||
         maxMaterialNum > INITIAL_MAX_MATERIAL_NUM + 10;
}

Ref<KingBonus> UserData::kingBonus() const {
  return Master::getKingBonus(kingPoint);
}
Ref<KingBonus> UserData::nextKingBonus() const {
  return Master::getNextKingBonus(kingPoint);
}

// Below the first tier `kingBonus` is null and only the base holds. `maxMile` and `maxRoomLayout`
// work the same way.
int UserData::maxFriendPoint() const {
  Ref<KingBonus> tier = kingBonus();
  return Master::versions()->baseMaxFriendPoint + (tier ? tier->maxFriendPoint : 0);
}

int UserData::maxMile() const {
  Ref<KingBonus> tier = kingBonus();
  return Master::versions()->baseMaxMile + (tier ? tier->maxMile : 0);
}

int UserData::maxRoomLayout() const {
  Ref<KingBonus> tier = kingBonus();
  return Master::versions()->baseMaxRoomLayout + (tier ? tier->maxRoomLayout : 0);
}

// Tier and campaign add up, and there is no base: without either the rate is 0. The daily limit
// follows the same rule.
int UserData::strokeMileRate() const {
  Ref<KingBonus> tier = kingBonus();
  Ref<StrokeMileCampaign> campaign = Master::currentStrokeMileCampaign();
  return (tier ? tier->strokeMileRate : 0) + (campaign ? campaign->strokeMileRate : 0);
}

int UserData::strokeMileDailyLimit() const {
  Ref<KingBonus> tier = kingBonus();
  Ref<StrokeMileCampaign> campaign = Master::currentStrokeMileCampaign();
  return (tier ? tier->strokeMileDailyLimit : 0) + (campaign ? campaign->strokeMileDailyLimit : 0);
}

// Gathers from every tier reached, not just the present one. Tiers without a `makeTime` are passed
// over.
std::vector<Ref<ReduceMakeTime>> UserData::allReduceMakeTime() const {
  std::vector<Ref<ReduceMakeTime>> reached;
  for (const Ref<KingBonus>& tier : Master::getAllKingBonuses()) {
    if (tier->point <= kingPoint && tier->makeTime) reached.push_back(tier->makeTime);
  }
  return reached;
}

// The place of a bit in `certs` is the certificate's number, so the list comes by rising number.
std::vector<Ref<CertInfo>> UserData::achievedCertInfo() const {
  std::vector<Ref<CertInfo>> achieved;
  for (int id = 0; id < certs.length(); ++id) {
    if (certs.get(id)) achieved.push_back(Master::getCertInfoById(id));
  }
  return achieved;
}

std::vector<Ref<CertInfo>> UserData::notAchievedCertInfo() const {
  return Master::findNotAchievedCertInfo(*this);
}

// Nothing is due during the decoration tutorial. After that `lastNoticeId` works as a mark: at 7,
// notice 7 and those below are done with and 8 may come. A notice therefore needs a higher number
// than those told before it.
std::vector<Ref<NoticeInfo>> UserData::executableNoticeInfo() const {
  std::vector<Ref<NoticeInfo>> due;
  if (viewer()->isInDecoTutorial()) return due;
  QDateTime now = GameClock::now();
  for (const Ref<NoticeInfo>& notice : Master::noticeInfoManager()->noticeInfoList) {
    if (notice->id > lastNoticeId && notice->isDuring(now) && notice->needLv <= viewer()->level) {
      due.push_back(notice);
    }
  }
  return due;
}

std::vector<Ref<StampInfo>> UserData::getDefaultAvailableStamps() const {
  std::vector<Ref<StampInfo>> free;
  for (const Ref<StampInfo>& stamp : Master::noticeInfoManager()->stampInfoList) {
    if (stamp->defaultAvailable) free.push_back(stamp);
  }
  return free;
}

std::vector<Ref<StampInfo>> UserData::getBonusStamps() const {
  std::vector<Ref<StampInfo>> infos;
  for (int stamp : stamps) infos.push_back(Master::getStampInfoById(stamp));
  return infos;
}

std::vector<Ref<StampInfo>> UserData::getStampHistories() const {
  std::vector<Ref<StampInfo>> infos;
  for (int stamp : stampHistories) infos.push_back(Master::getStampInfoById(stamp));
  return infos;
}

// Takes out the earlier entry before putting the stamp in front, so none is listed twice: 3, 5, 8
// becomes 5, 3, 8 when 5 is used.
void UserData::addStampHistory(const Ref<StampInfo>& stampInfo) {
  if (!stampInfo) return;
  std::erase(stampHistories, stampInfo->id);
  stampHistories.insert(stampHistories.begin(), stampInfo->id);
}

bool UserData::isFriend(const QString& userId) const {
  return contains(friendIds, userId);
}

bool UserData::containsBlacklist(const QString& userId) const {
  return contains(blacklistIds, userId);
}

bool UserData::containsFavoUsers(const QString& userId) const {
  return contains(favoUserIds, userId);
}

// The flag hides, so the room shows as long as it isn't set.
bool UserData::showValentineRoom() const {
  return !flags.get(FlagId::HIDE_VALENTINE_ROOM);
}

Ref<ItemInfoClothes> UserData::partyClothes() {
  constexpr int PartyClothes = 1000;
  return Master::getItemInfoById(PartyClothes).as<ItemInfoClothes>();
}

Ref<PersonalityInfo> UserData::personalityInfo() const {
  return Master::getPersonalityInfoByName(personality);
}

Ref<MuseumDonation> UserData::getMuseumDonation(const ItemInfo& material) const {
  return find(museumDonations, material.id);
}

Ref<MuseumDonation> UserData::getOrCreateMuseumDonation(const ItemInfo& material) {
  Ref<MuseumDonation>& donation = museumDonations[material.id];
  if (!donation) {
    donation = make<MuseumDonation>();
    donation->itemInfoId = material.id;
  }
  return donation;
}

// Not const, because a valuable that was found but has no donation yet gets an entry here. The
// order is that of `valuableMaterialIds`.
std::vector<Ref<MuseumDonation>> UserData::visibleValuableDonations() {
  std::vector<Ref<MuseumDonation>> visible;
  for (int id : Master::itemInfoManager()->valuableMaterialIds) {
    Ref<ItemInfo> material = Master::getItemInfoById(id);
    if (material && isGot(*material)) visible.push_back(getOrCreateMuseumDonation(*material));
  }
  return visible;
}

// Const for this record, but the first two types read the viewer's and may add entries to it; only
// the other types come from this record's own donations.
std::vector<Ref<MuseumDonation>> UserData::getMuseumDonationByType(int materialType) const {
  std::vector<Ref<MuseumDonation>> found;
  if (materialType == ItemInfoMaterial::TYPE_NORMAL) {
    for (const auto& material : Master::itemInfoManager()->findItemInfoByType<ItemInfoMaterial>()) {
      if (material->materialType != materialType) continue;
      found.push_back(viewer()->getOrCreateMuseumDonation(*material));
    }
    // Leaves before the reversal, so normal materials keep the order of the catalogue.
    return found;
  }
  if (materialType == ItemInfoMaterial::TYPE_VALUABLES) {
    found = viewer()->visibleValuableDonations();
  } else {
    // The map runs by rising number, so after the reversal the highest comes first.
    for (const auto& [id, donation] : museumDonations) {
      auto material = donation->itemInfo().as<ItemInfoMaterial>();
      if (material && material->materialType == materialType) found.push_back(donation);
    }
  }
  std::reverse(found.begin(), found.end());  // the newest come first
  return found;
}

// Counts kinds, not pieces. The test for `num` is needed because the list may hold entries made
// only for display: numbers of 3, 0 and 1 give 2.
int UserData::getDonationTypeNum(int materialType) const {
  const auto donations = getMuseumDonationByType(materialType);
  return static_cast<int>(std::count_if(donations.begin(), donations.end(),
                                        [](const auto& donation) { return donation->num > 0; }));
}

Ref<LoginStamp> UserData::getOrNullLoginStamp(const LoginCampaign& campaign) const {
  for (const Ref<LoginStamp>& stamp : loginStamps) {
    if (stamp->loginCampaignId == campaign.id) return stamp;
  }
  return nullptr;
}

Ref<LoginStamp> UserData::getOrCreateLoginStamp(const LoginCampaign& campaign) {
  if (Ref<LoginStamp> stamp = getOrNullLoginStamp(campaign)) return stamp;
  // Copies the `Ref`, not the stamp: the number set below also reaches the one in the list.
  auto stamp = loginStamps.emplace_back(make<LoginStamp>());
  stamp->loginCampaignId = campaign.id;
  return stamp;
}
