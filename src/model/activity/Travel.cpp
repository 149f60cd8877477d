/*
 * Reads the table of outings, picks from it those that suit a player, a date or an item, and
 * resolves the ids of the outing under way. The table arrives as a list, is turned into a map by
 * id, and each record sorts its souvenirs as it is read. The searches all pass through one filter
 * over that map and so share its order. The valentine place is the exception throughout: its
 * souvenirs and guests come from the event's service, whose data may be absent.
 */
#include "model/activity/Travel.h"

#include "model/ContentPath.h"
#include "model/Master.h"
#include "model/player/UserData.h"
#include "service/Services.h"
#include "service/Valentine2018Service.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

namespace {

// The result points into the list it was given, so that list has to outlive it. Null when the item
// isn't there.
const ItemAndWeight* findGift(const TravelInfo::Gifts& gifts, int itemId) {
  auto found = std::find_if(gifts.begin(), gifts.end(),
                            [&](const ItemAndWeight& gift) { return gift.itemInfoId == itemId; });
  return found == gifts.end() ? nullptr : &*found;
}

// Walks the map, so the result is in order of rising id, whatever order the table arrived in.
template <class Test>
TravelInfoManager::List select(const TravelInfoManager& table, Test test) {
  TravelInfoManager::List found;
  for (const auto& [id, travel] : table.travelInfoMap) {
    if (test(*travel)) found.push_back(travel);
  }
  return found;
}

}  // namespace

bool TravelInfo::readJson(const QJsonValue& json) {
  if (!Json::readFields(json, *this)) return false;
  // Both lists are sorted here once, so that readers can take them as they are. If reading the
  // fields fails, they are left unsorted and the record is refused.
  std::sort(giftRate.begin(), giftRate.end(), compareWeightDesc);
  std::sort(eventGiftRate.begin(), eventGiftRate.end(), compareWeightDesc);
  return true;
}

// Compares by weight, then by id, with one item placed behind all others of its weight. Of 15011
// and 20000 at equal weight, 20000 comes first; a heavier 15011 still precedes both lighter and
// equal ones only by its weight. Equal keys compare false, as std::sort requires.
bool TravelInfo::compareWeightDesc(const ItemAndWeight& a, const ItemAndWeight& b) {
  constexpr int LastOfEquals = 15011;
  auto key = [](const ItemAndWeight& gift) {
    // The weight is negated to put large ones first, in 64 bits so that the smallest int doesn't
    // overflow.
    return std::tuple(-static_cast<qint64>(gift.weight), gift.itemInfoId == LastOfEquals,
                      gift.itemInfoId);
  };
  return key(a) < key(b);
}

bool TravelInfo::isInEventGift() const {
  return DateUtil::isDuring(eventGiftStartDate, eventGiftEndDate, GameClock::now());
}

const TravelInfo::Gifts& TravelInfo::getCurrentGiftRate() const {
  return isInEventGift() ? eventGiftRate : giftRate;
}

// Returns a copy, because the list may belong to the event's level record instead of this one.
// Without a current level the valentine place falls back to its own table, as do all other places.
TravelInfo::Gifts TravelInfo::calcGiftRate() const {
  Ref<V2018LevelInfo> level = id == ID_V2018_TRAVEL ? $v2018().currentLevelInfo() : nullptr;
  return level ? level->giftRate : getCurrentGiftRate();
}

const ItemAndWeight* TravelInfo::getGiftWeight(int itemId) const {
  // Uses the list that getCurrentGiftRate returns by reference, so the pointer stays good as long
  // as this record's lists aren't changed. The copy from calcGiftRate would be gone on return.
  return findGift(getCurrentGiftRate(), itemId);
}

bool TravelInfo::isAvailable(const UserData& userData, const QDateTime& date) const {
  return id != ID_NO_TRAVEL && needTravelLevel <= userData.travelLevel && durations.isDuring(date);
}

bool TravelInfo::isSoonAvailable(const UserData& userData, const QDateTime&) const {
  // isSoon takes no date, so the one passed in has no effect on the result.
  return id != ID_NO_TRAVEL && needTravelLevel <= userData.travelLevel && durations.isSoon();
}

QString TravelInfo::scriptPath() const {
  return contentPath("/script/travel/", script, ".tlk");
}

bool TravelInfoManager::readJson(const QJsonValue& json) {
  if (!json.isObject()) return false;
  QJsonObject table = json.toObject();
  // readFields goes by the names in FIELDS, so the list has to be filed under travelInfoMap before
  // it is called.
  table["travelInfoMap"] = keyedBy("id", table["travelInfoList"]);
  return Json::readFields(table, *this);
}

Ref<TravelInfo> TravelInfoManager::getById(int id) const {
  auto found = travelInfoMap.find(id);
  return found == travelInfoMap.end() ? nullptr : found->second;
}

TravelInfoManager::List TravelInfoManager::findAvailableTravelInfo(const UserData& userData,
                                                                   const QDateTime& date) const {
  return select(*this, [&](const auto& travel) { return travel.isAvailable(userData, date); });
}

TravelInfoManager::List TravelInfoManager::findAvailableOrSoonTravelInfo(
    const UserData& userData, const QDateTime& date) const {
  return select(*this, [&](const auto& travel) {
    // An outing that meets both conditions is still listed once, since the filter visits each
    // record a single time.
    return travel.isAvailable(userData, date) || travel.isSoonAvailable(userData, date);
  });
}

TravelInfoManager::List TravelInfoManager::findAvailableOrSoonLimitedTravelInfo(
    const UserData& userData, const QDateTime& date) const {
  List found = findAvailableOrSoonTravelInfo(userData, date);
  std::erase_if(found, [](const auto& travel) { return !travel->isLimited(); });
  return found;
}

TravelInfoManager::List TravelInfoManager::findTravelByItemInfoMaterial(
    const ItemInfo& material) const {
  return select(*this, [&](const auto& travel) {
    // Held in a variable because findGift returns a pointer into it. At the valentine place this
    // searches the souvenirs of the player's level there.
    const TravelInfo::Gifts gifts = travel.calcGiftRate();
    return findGift(gifts, material.id) != nullptr;
  });
}

TravelInfoManager::List TravelInfoManager::getAllTravelInfos() const {
  List all =
      select(*this, [](const auto& travel) { return travel.id != TravelInfo::ID_V2018_TRAVEL; });
  // The filter yields rising ids, so newest means the highest id: 3, 21 and 30 become 30 and 3,
  // with 21 left out as the valentine place.
  std::reverse(all.begin(), all.end());
  return all;
}

Ref<TravelInfo> Travel::travelInfo() const {
  return Master::getTravelInfoById(travelInfoId);
}

bool Travel::isEnd() const {
  // An invalid date sorts before every valid one, so without the first test an outing with no end
  // set would count as finished.
  return endDate.isValid() && endDate <= GameClock::now();
}

std::vector<Ref<ItemInfo>> Travel::giftCandidateItems() const {
  std::vector<Ref<ItemInfo>> items;
  for (int id : giftCandidates) {
    if (auto item = Master::getItemInfoById(id)) items.push_back(item);
  }
  return items;
}

Ref<V2018GuestInfo> Travel::v2018GuestInfo() const {
  // The master data is tested before it is used, so a guest asked for without it gives null.
  if (travelInfoId != TravelInfo::ID_V2018_TRAVEL || !$v2018().master()) return nullptr;
  return $v2018().master()->getGuestInfoById(v2018GuestId);
}
