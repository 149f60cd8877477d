#pragma once

#include "platform/base/Record.h"

class ItemInfo;
class ItemInfoCase;
class ItemInfoDeco;

/// A decoration in a room, or a material from the museum in its case. On the wire:
/// [item, x, y, case, case, 1 for turned round].
struct DecoPlacement {
  int itemInfoId = 0;
  int x = 0, y = 0;
  int caseId = -1;
  bool inverted = false;
  FIELDS(itemInfoId, x, y, caseId, inverted)

  bool readJson(const QJsonValue& json);
  QJsonValue toJson() const;

  Ref<ItemInfo> itemInfo() const;
  Ref<ItemInfoDeco> itemInfoDeco() const;
  bool isMaterial() const;
  Ref<ItemInfoCase> getItemInfoCase() const;
};

/// All that stands, hangs and lies in a room besides its furniture, layer by layer, each from back
/// to front.
struct DecoLayout {
  using Layer = std::vector<DecoPlacement>;

  Layer overWallPlacements;
  Layer smallObjBehindObjPlacements;  // behind the object, and all that lies on the floor
  Layer smallObjPlacements;           // behind the table
  Layer smallObjFrontPlacements;
  Layer ceilingPlacements;
  FIELDS(overWallPlacements, smallObjBehindObjPlacements, smallObjPlacements,
         smallObjFrontPlacements, ceilingPlacements)

  bool readJson(const QJsonValue& json);

  int getPlacedTotalNum() const;
  /// How many decorations of that kind stand in the room. Throws for what can't be placed.
  int getPlacedSum(const ClassInfo& kind) const;
  /// How many of that very one.
  int getPlacedNum(const ItemInfo& entry) const;

 private:
  void layDownFloorObjects();
};
