/*
 * Works out what a party room is worth and how likely each guest is to come. `calc` sums the
 * parameters of all things, then applies the bonuses for many kinds, then those for combinations,
 * and weighs the guests last. This order matters: a kind bonus overwrites the effected value with
 * one made from the plain sum, a combination adds to it, and the weights read the finished values.
 */
#include "model/v2018/V2018RoomStatus.h"

#include "model/Lookups.h"
#include "model/deco/DecoLayout.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "model/player/Equipments.h"

namespace {

struct KindStep {
  int num;
  double multiplier;
};
// Highest step first, because the search takes the first that fits: 17 kinds reach the step of 16
// and get 1.15, and fewer than 5 get nothing.
constexpr KindStep KindSteps[] = {{40, 1.3},  {30, 1.25}, {23, 1.2},
                                  {16, 1.15}, {10, 1.1},  {5, 1.05}};

/// Each as often as it stands there.
std::vector<Ref<ItemInfo>> thingsIn(const Equipments& room, const DecoLayout& layout) {
  std::vector<Ref<ItemInfo>> things{room.cd(), room.floor(), room.wall(), room.obj(), room.table()};
  for (const auto* layer :
       {&layout.overWallPlacements, &layout.smallObjBehindObjPlacements, &layout.smallObjPlacements,
        &layout.smallObjFrontPlacements, &layout.ceilingPlacements}) {
    for (const DecoPlacement& placement : *layer) things.push_back(placement.itemInfo());
  }
  // Empty places and unknown things give null, and the callers use each entry unchecked.
  std::erase_if(things, [](const Ref<ItemInfo>& thing) { return !thing; });
  return things;
}

}  // namespace

Ref<V2018RoomStatus> V2018RoomStatus::calc(const V2018Master& master, const Equipments& equipments,
                                           const DecoLayout& decoLayout) {
  auto status = make<V2018RoomStatus>();
  std::map<int, int> counts;
  std::map<QString, std::vector<int>> kinds;
  for (const auto& thing : thingsIn(equipments, decoLayout)) {
    // Three copies of one thing add its values three times but count as a single kind.
    bool isFirst = ++counts[thing->id] == 1;
    for (const auto& [key, value] : thing->getParams()) {
      status->paramValues[key] += value;
      if (isFirst) kinds[key].push_back(thing->id);
    }
  }
  // Parameters without a bonus keep their plain sum.
  status->effectedParamValues = status->paramValues;
  for (const auto& [key, itemIds] : kinds) status->addKindBonus(key, itemIds);

  // A combination needs the full number of each item; a thing that isn't in the room counts as 0.
  auto isThere = [&](const Ref<Item>& item) { return counts[item->itemInfoId] >= item->num; };
  for (const auto& combination : master.itemCombinations) {
    if (std::ranges::all_of(combination->items, isThere)) status->addCombinationBonus(*combination);
  }

  for (const auto& guest : master.guests) {
    int weight = status->calcWeight(*guest);
    // Guests who can't come are left out of the list and the total, so the listed weights add up
    // to `totalWeight`.
    if (weight <= 0) continue;
    status->guestWeights.push_back({guest, weight});
    status->totalWeight += weight;
  }
  return status;
}

void V2018RoomStatus::addKindBonus(const QString& key, const std::vector<int>& itemIds) {
  auto step = std::ranges::find_if(
      KindSteps, [&](const KindStep& step) { return std::ssize(itemIds) >= step.num; });
  if (step == std::end(KindSteps)) return;
  V2018LayoutBonus& kind = bonus.emplace_back();
  kind.num = step->num;
  kind.icon = "kind" + QString::number(step->num);
  for (int id : itemIds) kind.items.push_back(Item::create(id, 1));
  kind.multipleParameter = {key, step->multiplier};
  // The fraction is cut off: a sum of 55 with 10 kinds gives 60, not 60.5.
  effectedParamValues[key] = static_cast<int>(paramValues[key] * step->multiplier);
}

void V2018RoomStatus::addCombinationBonus(const V2018ItemCombinationInfo& combination) {
  const QString& key = combination.addParamKey;
  int value = combination.addParamValue;
  V2018LayoutBonus& added = bonus.emplace_back();
  added.type = V2018LayoutBonus::Type::Combination;
  added.name = combination.name;
  added.icon = combination.icon;
  added.items = combination.items;
  added.addParameter = {key, value};
  // A parameter that nothing in the room has gets the value twice; the server counts so too.
  if (paramValues.try_emplace(key, value).second) effectedParamValues[key] = value;
  // For a new key and a value of 5, the plain map now has 5 and the effected one 10. A later
  // combination with the same key finds it there and adds its value once.
  effectedParamValues[key] += value;
}

int V2018RoomStatus::calcWeight(const V2018GuestInfo& guest) const {
  auto row = std::ranges::find_if(guest.visitWeights, [points = valentinePoint()](const auto& row) {
    return row.start <= points && points < row.end;
  });
  // A weight of 0 keeps the guest away whatever else he likes; so do points outside all his
  // ranges.
  if (row == guest.visitWeights.end() || row->weight == 0) return 0;
  if (guest.paramKey.isEmpty()) return row->weight;
  // This also guards the division below.
  if (guest.paramValue == 0) return 0;
  double liked = getEffectedParamValue(guest.paramKey);
  // With a row weight of 10, 30 of what he likes, and 5 added per 20, the sum is 17.5 and the
  // result 17. `liked` is a double so that the division keeps its fraction until the end.
  return static_cast<int>(row->weight + liked * guest.paramWeight / guest.paramValue);
}

int V2018RoomStatus::getParamValue(const QString& key) const {
  return countOf(paramValues, key);
}

int V2018RoomStatus::getEffectedParamValue(const QString& key) const {
  return countOf(effectedParamValues, key);
}

int V2018RoomStatus::getGuestWeight(int guestId) const {
  for (const auto& [guest, weight] : guestWeights) {
    if (guest->id == guestId) return weight;
  }
  return 0;
}
