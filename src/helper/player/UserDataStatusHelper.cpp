/*
 * Picks the talk of the first worn or placed item whose related items are all in the room.
 */
#include "helper/player/UserDataStatusHelper.h"

#include "helper/item/EquipmentHelper.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"

QString UserDataStatusHelper::getSpecialScript(const UserData& user) {
  const Equipments& worn = user.equipments;
  auto isUsed = [&](int id) { return EquipmentHelper::isUsedInRoom(user, id); };
  for (int id : {worn.clothesId, worn.wallId, worn.floorId, worn.tableId, worn.objId, worn.cdId}) {
    auto item = Master::getItemInfoById(id).as<ItemInfoEquipment>();
    if (!item || item->script.isEmpty() || !item->relationItems) continue;
    if (!std::ranges::all_of(*item->relationItems, isUsed)) continue;
    // insert both tests and marks: an item already in the set is passed over, and the search goes
    // on with the next.
    if (alreayGotSpecialScripts->insert(id).second) return item->script;
  }
  return {};
}
