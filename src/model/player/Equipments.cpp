/*
 * Holds the ids of what the creature wears and its room contains, and resolves them through Master
 * whenever they are asked for. Clothes, wall, floor and CD each have a place of their own kind,
 * while table and large object may trade places. equip() writes the ids, and the getters check the
 * kind when reading.
 */
#include "model/player/Equipments.h"

#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"

namespace {

/// Either kind of furniture may stand in either place.
Ref<ItemInfo> movable(int id) {
  Ref<ItemInfo> info = Master::getItemInfoById(id);
  // The general type is returned because the place doesn't tell the kind. An item that is neither
  // gives null.
  return info.as<ItemInfoObj>() || info.as<ItemInfoTable>() ? info : nullptr;
}

int offsetOf(const Ref<ItemInfo>& piece, int x) {
  auto furniture = piece.as<ItemInfoFurniture>();
  // An empty place or an immovable piece gives 0. The stored x isn't changed, so it counts again
  // once a movable piece stands there.
  return furniture && !furniture->immovable ? x : 0;
}

}  // namespace

Equipments Equipments::newInstance() {
  Equipments first;
  first.cdId = 2000;
  first.clothesId = 1000;
  first.wallId = 4000;
  first.floorId = 3000;
  first.tableId = 5001;
  first.objId = 6000;
  return first;
}

Ref<ItemInfoCd> Equipments::cd() const {
  return Master::getItemInfoById(cdId).as<ItemInfoCd>();
}

Ref<ItemInfoClothes> Equipments::clothes() const {
  return Master::getItemInfoById(clothesId).as<ItemInfoClothes>();
}

Ref<ItemInfoWall> Equipments::wall() const {
  return Master::getItemInfoById(wallId).as<ItemInfoWall>();
}

Ref<ItemInfoFloor> Equipments::floor() const {
  return Master::getItemInfoById(floorId).as<ItemInfoFloor>();
}

Ref<ItemInfo> Equipments::table() const {
  return movable(tableId);
}
Ref<ItemInfo> Equipments::obj() const {
  return movable(objId);
}

// The entry's own class chooses the place; an item of none of these kinds changes nothing.
void Equipments::equip(const ItemInfo& entry, bool swapTableObj) {
  auto is = [&](const ClassInfo& kind) { return kind.isInstance(entry); };
  if (is(classOf<ItemInfoClothes>())) clothesId = entry.id;
  if (is(classOf<ItemInfoWall>())) wallId = entry.id;
  if (is(classOf<ItemInfoFloor>())) floorId = entry.id;
  if (is(classOf<ItemInfoCd>())) cdId = entry.id;
  // With the swap, a table with id 5001 goes into objId and tableId keeps its value; without it,
  // the reverse. The line below mirrors this for large objects.
  if (is(classOf<ItemInfoTable>())) (swapTableObj ? objId : tableId) = entry.id;
  if (is(classOf<ItemInfoObj>())) (swapTableObj ? tableId : objId) = entry.id;
}

int Equipments::getObjX() const {
  // The offset belongs to the place, not to the piece: with objX 40, whichever movable piece
  // stands there is shifted by 40.
  return offsetOf(obj(), objX);
}
int Equipments::getTableX() const {
  return offsetOf(table(), tableX);
}
