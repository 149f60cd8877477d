#pragma once

#include "platform/base/Record.h"

class ItemInfo;
class ItemInfoCd;
class ItemInfoClothes;
class ItemInfoFloor;
class ItemInfoWall;

/// What a room is furnished with and its creature wears. A table may stand in the place for
/// objects, and an object in that for tables.
struct Equipments {
  int cdId = 0, clothesId = 0, wallId = 0, floorId = 0, objId = 0, tableId = 0;
  int objX = 0, tableX = 0;  // how far the furniture was moved, in the units of the room's picture
  FIELDS(cdId, clothesId, wallId, floorId, objId, tableId, objX, tableX)

  /// What a new player has.
  static Equipments newInstance();

  Ref<ItemInfoCd> cd() const;
  Ref<ItemInfoClothes> clothes() const;
  Ref<ItemInfoWall> wall() const;
  Ref<ItemInfoFloor> floor() const;
  Ref<ItemInfo> table() const;
  Ref<ItemInfo> obj() const;

  /// Puts it where its kind belongs, or a piece of furniture where the other one does.
  void equip(const ItemInfo& entry, bool swapTableObj = false);
  void equipTableAsObj(const ItemInfo& table) { equip(table, true); }
  void equipObjAsTable(const ItemInfo& object) { equip(object, true); }

  // 0 for furniture that can't be moved, or that the catalogue lacks.
  int getObjX() const;
  int getTableX() const;
};
