// How the player's record takes in what the server says has changed. The order matters: screens
// compare what they had with what they get, and some rules look at what stood before.

#include "model/Master.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/ItemSeriesHolder.h"
#include "model/player/UserData.h"
#include "service/analytics/Analytics.h"

namespace {

/// A damaged number must not make the record grow without end.
void turn(BitSet& bits, int number, bool on) {
  constexpr int Highest = 1 << 16;
  if (number < 0 || number > Highest) {
    qWarning() << "there is no flag or certificate" << number;
  } else {
    bits.set(number, on);
  }
}

struct NumberChange {
  ChangeValue ChangeValues::* change;
  int UserData::* field;
};
#define NUMBER(name) {&ChangeValues::name, &UserData::name}
constexpr NumberChange numberChanges[] = {
    NUMBER(hungry),
    NUMBER(fatigue),
    NUMBER(clean),
    NUMBER(exp),
    NUMBER(level),
    NUMBER(tolmi),
    NUMBER(medal),
    NUMBER(mile),
    NUMBER(memoriesPoint),
    NUMBER(kmoney),
    NUMBER(freeKmoney),
    NUMBER(premiumKmoney),
    NUMBER(purchasedKmoney),
    NUMBER(friendPoint),
    NUMBER(talkPoint),
    NUMBER(shopLevel),
    NUMBER(strokePower),
    NUMBER(maxStrokePower),
    NUMBER(strokeBonusTolmi),
    NUMBER(strokeBonusRate),
    NUMBER(maxFriendNum),
    NUMBER(personalityChangePoint),
    NUMBER(collectedItems),
    NUMBER(lastNoticeId),
    NUMBER(strokePowerEx),
    NUMBER(maxMaterialNum),
    NUMBER(materialNum),
    NUMBER(atelierLevel),
    NUMBER(atelierExp),
    NUMBER(atelierNeedExp),
    NUMBER(travelLevel),
    NUMBER(travelExp),
    NUMBER(travelNeedExp),
    NUMBER(availableRewardVideo),
    NUMBER(kingPoint),
};
#undef NUMBER

constexpr std::pair<QDateTime ChangeValues::*, QDateTime UserData::*> dateChanges[] = {
    {&ChangeValues::friendBadgeExpire, &UserData::friendBadgeExpire},
    {&ChangeValues::happyFlowerExpire, &UserData::happyFlowerExpire},
    {&ChangeValues::hideAdExpire, &UserData::hideAdExpire},
    {&ChangeValues::hideBannerExpire, &UserData::hideBannerExpire},
    {&ChangeValues::lastFourkomaBonus, &UserData::lastFourkomaBonus},
    {&ChangeValues::lastFourkomaShare, &UserData::lastFourkomaShare},
    {&ChangeValues::lastPhotoBonus, &UserData::lastPhotoBonus},
    {&ChangeValues::nextStrokeable, &UserData::nextStrokeable},
    {&ChangeValues::nextStrokePowerRecovery, &UserData::nextStrokePowerRecovery},
    {&ChangeValues::lastRewardVideoAvailable, &UserData::lastRewardVideoAvailable},
    {&ChangeValues::availablePetitFriendBadge, &UserData::availablePetitFriendBadge},
    {&ChangeValues::availableFreeTravel, &UserData::availableFreeTravel},
    {&ChangeValues::availableReplaceGift, &UserData::availableReplaceGift},
    {&ChangeValues::availableFreeTolmi, &UserData::availableFreeTolmi},
    {&ChangeValues::availableFreeRecovery, &UserData::availableFreeRecovery},
    {&ChangeValues::availableShortenMakeItem, &UserData::availableShortenMakeItem},
};

}  // namespace

Ref<ChangeValues> UserData::applyChangeValues(const Ref<ChangeValues>& changes) {
  ++changesTaken;
  applyCounters(*changes);
  for (const QString& script : changes->addScripts) {
    if (std::find(scripts.begin(), scripts.end(), script) == scripts.end()) {
      scripts.push_back(script);
    }
  }
  for (const QString& script : changes->removeScripts) std::erase(scripts, script);
  applyDates(*changes);
  applyItems(*changes);
  for (int cert : changes->achievedCerts) {
    turn(certs, cert, true);
    if (Ref<CertInfo> info = Master::getCertInfoById(cert)) Analytics::logGetCert(*info);
  }
  for (int flag : changes->turnOffFlags) turn(flags, flag, false);
  for (int flag : changes->turnOnFlags) turn(flags, flag, true);
  if (changes->workRank) workRanks[changes->workRank->workInfoId] = changes->workRank;
  for (int work : changes->unlockedWorks) {
    Ref<WorkRank>& rank = workRanks[work];
    if (!rank) rank = make<WorkRank>();
    rank->workInfoId = work;
    rank->available = true;
  }
  stamps.insert(stamps.end(), changes->unlockedStamps.begin(), changes->unlockedStamps.end());
  std::sort(stamps.begin(), stamps.end());
  sigChangeValues.dispatch(changes, this);
  return changes;
}

void UserData::applyCounters(ChangeValues& changes) {
  Ref<KingBonus> tier = kingBonus();
  for (const NumberChange& number : numberChanges) {
    const ChangeValue& change = changes.*number.change;
    if (change.isChanged()) this->*number.field = change.current;
  }
  if (kingBonus() != tier) changes.prevKingBonus = tier;
}

void UserData::applyDates(const ChangeValues& changes) {
  for (auto [change, field] : dateChanges) {
    if ((changes.*change).isValid()) this->*field = changes.*change;
  }
  if (!changes.personality.isEmpty()) personality = changes.personality;
}

Ref<ChangeValues> UserData::changesUntil(const UserData& later) const {
  auto changes = make<ChangeValues>();
  auto change = [](int before, int now) { return ChangeValue{before, now, now - before}; };
  for (const NumberChange& number : numberChanges) {
    (*changes).*number.change = change(this->*number.field, later.*number.field);
  }
  for (auto [changed, field] : dateChanges) {
    if (later.*field != this->*field) (*changes).*changed = later.*field;
  }
  if (later.personality != personality) changes->personality = later.personality;
  for (const auto& [id, item] : later.items) {
    int before = countItem(id);
    if (item->num != before) changes->items[id] = {change(before, item->num), item->getDate};
  }
  return changes;
}

void UserData::applyItems(const ChangeValues& changes) {
  std::optional<Master::Recipes> makable;  // before the first material changes
  for (const auto& [id, change] : changes.items) {
    if (!makable && Master::getItemInfoById(id).as<ItemInfoMaterial>()) {
      makable = Master::findMakableRecipe();
    }
    setItemNum(id, change);
  }
  if (makable) tellMakableWishes(*makable);
}

void UserData::tellMakableWishes(const Master::Recipes& before) {
  const Master::Recipes now = Master::findMakableRecipe();
  if (now.size() == before.size()) return;
  Master::Recipes wished;
  for (const Ref<ItemInfoRecipe>& recipe : now) {
    bool isWished =
        std::find(wishItemIds.begin(), wishItemIds.end(), recipe->makeItemId) != wishItemIds.end();
    if (isWished && std::find(before.begin(), before.end(), recipe) == before.end()) {
      wished.push_back(recipe);
    }
  }
  if (!wished.empty()) sigMakableWishItem.dispatch(wished);
}

Ref<Item> UserData::setItemNum(int itemInfoId, const ItemChangeValue& change) {
  Ref<Item> item = getOrCreateItem(itemInfoId);
  item->num = change.current;
  if (change.getDate.isValid()) item->getDate = change.getDate;
  if (change.add > 0) takeOffWish(itemInfoId, change.add);
  Ref<ItemInfo> info = Master::getItemInfoById(itemInfoId);
  if (info && !info->series.isEmpty() && ItemSeriesHolder::instance().isReady()) {
    ItemSeriesHolder::instance().updateHasFlag(info->series);
  }
  return item;
}

void UserData::takeOffWish(int itemInfoId, int num) {
  auto wish = std::find(wishItemIds.begin(), wishItemIds.end(), itemInfoId);
  if (wish == wishItemIds.end()) return;
  size_t at = wish - wishItemIds.begin();
  wishItemNum.resize(wishItemIds.size());
  wishItemNum[at] -= num;
  if (wishItemNum[at] > 0) return;
  wishItemIds.erase(wish);
  wishItemNum.erase(wishItemNum.begin() + static_cast<std::ptrdiff_t>(at));
}
