// How the player's record takes in what the server says has changed. The order matters: screens
// compare what they had with what they get, and some rules look at what stood before.

#include "model/Master.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/UserData.h"
#include "platform/base/CopyFields.h"
#include "service/analytics/Analytics.h"

namespace {

/// A damaged number must not make the record grow without end.
void turn(BitSet& bits, int number, bool on) {
  // The bound itself is allowed: 65536 is set, while 65537 and -1 are logged and skipped, and the
  // rest of the change still goes through.
  constexpr int Highest = 1 << 16;
  if (number < 0 || number > Highest) {
    qWarning() << "there is no flag or certificate" << number;
  } else {
    bits.set(number, on);
  }
}

// Ties a number in the server's change to the one it alters in the record. Both applying a change
// and comparing two records walk the same table, so a number added here is covered in both
// directions.
struct NumberChange {
  ChangeValue ChangeValues::* change;
  int UserData::* field;
  bool isAmount;  // it changes by actions alone, while others also change as time goes by
};
#define NUMBER(name) {&ChangeValues::name, &UserData::name, false}
#define AMOUNT(name) {&ChangeValues::name, &UserData::name, true}
constexpr NumberChange numberChanges[] = {
    NUMBER(hungry),
    NUMBER(fatigue),
    NUMBER(clean),
    AMOUNT(exp),
    AMOUNT(level),
    AMOUNT(tolmi),
    AMOUNT(medal),
    AMOUNT(mile),
    AMOUNT(memoriesPoint),
    AMOUNT(kmoney),
    AMOUNT(freeKmoney),
    AMOUNT(premiumKmoney),
    AMOUNT(purchasedKmoney),
    AMOUNT(friendPoint),
    NUMBER(talkPoint),
    AMOUNT(shopLevel),
    NUMBER(strokePower),
    NUMBER(maxStrokePower),
    NUMBER(strokeBonusTolmi),
    NUMBER(strokeBonusRate),
    NUMBER(maxFriendNum),
    NUMBER(personalityChangePoint),
    AMOUNT(collectedItems),
    NUMBER(lastNoticeId),
    NUMBER(strokePowerEx),
    NUMBER(maxMaterialNum),
    AMOUNT(materialNum),
    AMOUNT(atelierLevel),
    AMOUNT(atelierExp),
    AMOUNT(atelierNeedExp),
    AMOUNT(travelLevel),
    AMOUNT(travelExp),
    AMOUNT(travelNeedExp),
    NUMBER(availableRewardVideo),
    AMOUNT(kingPoint),
};
#undef NUMBER
#undef AMOUNT

// These have no flag to say that they changed: an invalid date stands for no change.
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

// With `mayCross` the difference is added to what is held now, so a change taken in meanwhile
// isn't lost. With 120 held and a change from 100 to 130, that gives 150; without it the server's
// 130 is taken as it stands.
int after(int amount, const ChangeValue& change, bool mayCross) {
  return mayCross ? amount + change.current - change.prev : change.current;
}

}  // namespace

// Certificates told of in the last catch-up are dropped before `takeIn`, so they are neither
// logged nor announced again. The passed object itself is altered, and the listeners and the
// caller get it in that state.
Ref<ChangeValues> UserData::applyChangeValues(const Ref<ChangeValues>& changes, bool mayCross) {
  if (told_) {
    std::erase_if(changes->achievedCerts,
                  [this](int cert) { return std::ranges::count(told_->achievedCerts, cert) > 0; });
  }
  takeIn(*changes, mayCross);
  // Cleared after `takeIn`, so the record still gets the level and just the announcement goes. If
  // level 12 was told, a change to 12 is dropped and one to 13 stays.
  if (told_ && changes->level.current <= told_->level.current) changes->level = {};
  sigChangeValues.dispatch(changes, this);
  return changes;
}

// Within each pair of lists the later step wins: a script both added and removed ends up gone, and
// a flag turned off and on ends up on.
void UserData::takeIn(ChangeValues& changes, bool mayCross) {
  applyCounters(changes, mayCross);
  for (const QString& script : changes.addScripts) {
    if (std::find(scripts.begin(), scripts.end(), script) == scripts.end()) {
      scripts.push_back(script);
    }
  }
  for (const QString& script : changes.removeScripts) std::erase(scripts, script);
  applyDates(changes);
  applyItems(changes, mayCross);
  for (int cert : changes.achievedCerts) {
    turn(certs, cert, true);
    if (Ref<CertInfo> info = Master::getCertInfoById(cert)) Analytics::logGetCert(*info);
  }
  for (int flag : changes.turnOffFlags) turn(flags, flag, false);
  for (int flag : changes.turnOnFlags) turn(flags, flag, true);
  if (changes.workRank) workRanks[changes.workRank->workInfoId] = changes.workRank;
  // Comes after `workRank` is stored, so a job that is in both ends up available with its new
  // rank. The reference is to the map's own slot, so filling an empty one puts the new rank into
  // the record.
  for (int work : changes.unlockedWorks) {
    Ref<WorkRank>& rank = workRanks[work];
    if (!rank) rank = make<WorkRank>();
    rank->workInfoId = work;
    rank->available = true;
  }
  stamps.insert(stamps.end(), changes.unlockedStamps.begin(), changes.unlockedStamps.end());
  // `std::unique` drops equal neighbours only, hence the sort first: 3, 5 joined by 5, 1 becomes
  // 1, 3, 5.
  std::sort(stamps.begin(), stamps.end());
  stamps.erase(std::unique(stamps.begin(), stamps.end()), stamps.end());
}

// The tier is taken before the loop, because the king points in the table may move the player to
// another one. The old tier is then left in the change for those who are told of it.
void UserData::applyCounters(ChangeValues& changes, bool mayCross) {
  Ref<KingBonus> tier = kingBonus();
  for (const NumberChange& number : numberChanges) {
    const ChangeValue& change = changes.*number.change;
    if (!change.isChanged()) continue;
    int& field = this->*number.field;
    // A number that time also moves takes the server's value even when `mayCross` is set, as a
    // difference would count the passing time wrongly.
    field = after(field, change, number.isAmount && mayCross);
  }
  if (kingBonus() != tier) changes.prevKingBonus = tier;
}

// An invalid date or an empty personality leaves the old value, so a date can't be cleared this
// way.
void UserData::applyDates(const ChangeValues& changes) {
  for (auto [change, field] : dateChanges) {
    if ((changes.*change).isValid()) this->*field = changes.*change;
  }
  if (!changes.personality.isEmpty()) personality = changes.personality;
}

// Describes the way from this record to `later` in the form the server uses. Each number is filled
// in, changed or not: 40 and 55 give before 40, now 55, added 15. Certificates count when gained,
// not when lost, and flags, scripts, jobs and stamps aren't compared.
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
  for (int cert = 0; cert < later.certs.length(); ++cert) {
    if (later.certs.get(cert) && !certs.get(cert)) changes->achievedCerts.push_back(cert);
  }
  // Goes through the later items, so one that has vanished from them isn't reported here.
  for (const auto& [id, item] : later.items) {
    int before = countItem(id);
    if (item->num != before) changes->items[id] = {change(before, item->num), item->getDate};
  }
  return changes;
}

// Brings this record to the state of `later` while telling the listeners what is different. The
// comparison has to come first, since afterwards there is nothing left to compare with.
Ref<ChangeValues> UserData::catchUpWith(const UserData& later, bool tellsOfAwards) {
  Ref<ChangeValues> changes = changesUntil(later);
  if (tellsOfAwards) {
    // Kept so that `applyChangeValues` can leave out the same awards when the server's own answer
    // names them again.
    told_ = changes;
  } else {
    // Emptied before `takeIn`, which would otherwise log the certificates as newly won.
    changes->achievedCerts.clear();
    changes->level = {};
  }
  // Runs before the copy, because the king bonus tier and the makable recipes are compared with
  // what stood before. The numbers come from a whole record, so they are taken as they are and not
  // added.
  takeIn(*changes, /*mayCross=*/false);
  auto known = std::exchange(items, {});
  copyFields(later, *this);
  for (auto& [id, item] : items) {  // screens hold the items themselves
    auto before = known.find(id);
    if (before == known.end()) continue;
    // The new values go into the old object and that object goes back into the map, so a screen's
    // reference goes on showing the current count. Items that `later` lacks drop out of the map.
    copyFields(*item, *before->second);
    item = before->second;
  }
  getDate = later.getDate;
  asked = later.asked;
  sigChangeValues.dispatch(changes, this);
  // Taken out of the field before it is applied, so it is applied once. By now `told_` is up to
  // date and filters its awards.
  if (auto pending = std::exchange(changeValues, nullptr)) applyChangeValues(pending);
  return changes;
}

void UserData::applyItems(const ChangeValues& changes, bool mayCross) {
  std::optional<Master::Recipes> makable;  // before the first material changes
  for (const auto& [id, change] : changes.items) {
    // Looked up once, at the first material, and not at all when the change holds none. It must
    // precede `setItemNum`, or the recipe that this material completes would already count as
    // makable.
    if (!makable && Master::getItemInfoById(id).as<ItemInfoMaterial>()) {
      makable = Master::findMakableRecipe();
    }
    setItemNum(id, change, mayCross);
  }
  if (makable) tellMakableWishes(*makable);
}

// Tells of recipes that have become makable and whose product is wished for. With A makable
// before, A, B and C now, and a wish for what B makes, B alone is told. A wish fulfilled by the
// same change is already off the list by then.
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

// The new count follows `after`, but the wish goes down by `add`, what was gained. Using up an
// item therefore doesn't touch the wish.
Ref<Item> UserData::setItemNum(int itemInfoId, const ItemChangeValue& change, bool mayCross) {
  Ref<Item> item = getOrCreateItem(itemInfoId);
  item->num = after(item->num, change, mayCross);
  if (change.getDate.isValid()) item->getDate = change.getDate;
  if (change.add > 0) takeOffWish(itemInfoId, change.add);
  return item;
}

// The two wish lists run in parallel, the same index being the same wish. A wish for 3 with 2
// gained stays with 1 to go; 2 more bring it to -1 and it is removed.
void UserData::takeOffWish(int itemInfoId, int num) {
  auto wish = std::find(wishItemIds.begin(), wishItemIds.end(), itemInfoId);
  if (wish == wishItemIds.end()) return;
  size_t at = wish - wishItemIds.begin();
  // Wishes without a count get 0 here, so the first one gained fulfils them.
  wishItemNum.resize(wishItemIds.size());
  wishItemNum[at] -= num;
  if (wishItemNum[at] > 0) return;
  // Erasing makes `wish` invalid, which is why the index was worked out before. Both lists must
  // lose the same place.
  wishItemIds.erase(wish);
  wishItemNum.erase(wishItemNum.begin() + static_cast<std::ptrdiff_t>(at));
}
