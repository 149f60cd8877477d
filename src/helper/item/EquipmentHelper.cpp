/*
 * Tells whether and how often an item is in use, from two sources: the ids in the equipment slots
 * and the counts in the decoration layout. Furniture whose swfName is "none" stands for an empty
 * place, so the checks on single copies and on unused things leave it out.
 */
#include "helper/item/EquipmentHelper.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoFurniture.h"

namespace {

bool isNothing(const ItemInfo& info) {
  const auto* furniture = dynamic_cast<const ItemInfoFurniture*>(&info);
  return furniture && furniture->swfName == "none";
}

}  // namespace

bool EquipmentHelper::isEquipped(const Equipments& worn, int itemId) {
  auto ids = {worn.clothesId, worn.wallId, worn.floorId, worn.objId, worn.tableId, worn.cdId};
  return std::ranges::find(ids, itemId) != ids.end();
}

bool EquipmentHelper::isOnlyOneIn(const Equipments& room, const ItemInfoEquipment& info) {
  // Owning two gives false even when one of them stands in the room.
  return !isNothing(info) && ItemInfoUtil::getHaveItemNum(info) == 1 && isEquipped(room, info.id);
}

bool EquipmentHelper::awaitsUse(const ItemInfo& info) {
  const UserData& player = *UserData::viewer();
  const auto* equipment = dynamic_cast<const ItemInfoEquipment*>(&info);
  // The cast comes first: what isn't equipment is rejected before needLv is read.
  return equipment && !ItemInfoUtil::isCd(info) && !isNothing(info) &&
         equipment->needLv <= player.level && ItemInfoUtil::getHaveItemNum(info) > 0 &&
         !isEquipped(player.equipments, info.id);
}

bool EquipmentHelper::isPlacedDeco(const DecoLayout& layout, int itemId) {
  Ref<ItemInfo> info = Master::getItemInfoById(itemId);
  return info && countPlacedDeco(layout, *info) > 0;
}

int EquipmentHelper::countPlacedDeco(const DecoLayout& layout, const ItemInfo& info) {
  // The layout is asked about these three kinds only; for others, such as materials, the answer is
  // 0 without a look at it.
  bool fits = ItemInfoUtil::isSmallObj(info) || ItemInfoUtil::isOverwall(info) ||
              ItemInfoUtil::isCeiling(info);
  return fits ? layout.getPlacedNum(info) : 0;
}
