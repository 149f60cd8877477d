/*
 * Turns the record of what an action changed into catalogue entries, a single item or a line of
 * text. The item changes are keyed by item id, and the catalogue is asked for names and kinds;
 * getItem alone also looks at money and points.
 */
#include "helper/item/ChangeValuesHelpler.h"

#include "model/Master.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/ItemInfoVipShop.h"
#include "util/DisplayStringUtil.h"

std::vector<Ref<ItemInfo>> ChangeValuesHelpler::getItemInfos(const ChangeValues& changes) {
  std::vector<Ref<ItemInfo>> infos;
  for (const auto& [id, change] : changes.items) infos.push_back(Master::getItemInfoById(id));
  return infos;
}

Ref<Item> ChangeValuesHelpler::getItem(const ChangeValues& changes) {
  if (!changes.items.empty()) {
    const auto& [id, change] = *changes.items.begin();
    // The sign of the change isn't tested, and money is ignored as soon as an item has changed.
    return Item::create(id, change.add);
  }
  using Money = ItemInfoInternal;
  // The order is the priority: with kmoney 0, tolmi 50 and mile 3 the result is 50 of ID_TOLMI,
  // and the miles go unmentioned.
  const std::pair<int, int> gains[] = {
      {Money::ID_KMONEY, changes.kmoney.add},
      {Money::ID_TOLMI, changes.tolmi.add},
      {Money::ID_FRIEND_POINT, changes.friendPoint.add},
      {Money::ID_MILE, changes.mile.add},
      {Money::ID_MEDAL, changes.medal.add},
      {Money::ID_STROKE_POWER, changes.strokePower.add},
      {Money::ID_STROKE_POWER_EX, changes.strokePowerEx.add},
  };
  for (const auto& [id, gain] : gains) {
    if (gain > 0) return Item::create(id, gain);
  }
  return nullptr;
}

const ItemChangeValue* ChangeValuesHelpler::getItemChangeValue(const ChangeValues& changes,
                                                               int itemId) {
  auto found = changes.items.find(itemId);
  // The pointer leads into the map of `changes`, so it mustn't outlive that object.
  return found == changes.items.end() ? nullptr : &found->second;
}

QString ChangeValuesHelpler::createItemChangeValuesText(const ChangeValues& changes) {
  QString text;
  for (const auto& [id, change] : changes.items) {
    Ref<ItemInfo> info = Master::getItemInfoById(id);
    if (!info || info.as<ItemInfoRecipe>() || info.as<ItemInfoVipShop>()) continue;
    // A petit friend badge whose count stayed the same is shown as free instead of with an amount.
    bool wasFree = id == ItemInfoFushigi::ID_PETIT_FRIEND_BADGE && change.current == change.prev;
    QString amount = wasFree ? "無料" : DisplayStringUtil::increaseAndDecreaseValue(change.add);
    text += info->name + " " + QString::number(change.current) + "個(" + amount + ")　";
  }
  return text;
}
