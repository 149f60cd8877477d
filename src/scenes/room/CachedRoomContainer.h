#pragma once

#include "scenes/room/RoomContainerBase.h"
#include "scenes/room/deco/DecoItemBitmap.h"
#include "scenes/room/deco/DecoItemGroup.h"

class RoomParams;

/// A room with its decorations as baked pictures:
///
///     auto room = addChild(make<CachedRoomContainer>());
///     room->setScale(LayoutConst::ROOM_OBJECT_SCALE);
///     room->furnish(*params, equipments);
///     room->addChara(make<Chara>(params->clothes), 249, 335);
///
/// The small objects nearest to the player show once a `DecoItemsZOrderManager` has stacked them.
class CachedRoomContainer : public RoomContainerBase {
 public:
  /// Puts in all that the loading screen has prepared but the creature.
  void furnish(const RoomParams& params, const Equipments& equipments);

  Ref<Bitmap> smallObjBehindTable, smallObjFrontTable;
  void addSmallObjBehindTable(const Ref<Bitmap>& bitmap) { smallObjBehindTable = addChild(bitmap); }
  void addSmallObjFrontTable(const Ref<Bitmap>& bitmap) { smallObjFrontTable = addChild(bitmap); }

  // What the creature walks between.

  BottomAreaItems bottomAreaItems;
  DecoItemBitmaps bottomAreaItemBitmaps;
  DecoItemGroups itemGroups;
  void setBottomAreaItems(BottomAreaItems items, DecoItemBitmaps bitmaps);
  void setItemGroups(DecoItemGroups groups) { itemGroups = std::move(groups); }
  /// A new node at the item's place, called "item_13000_120_170"; null when it has no picture.
  Ref<Bitmap> getItemBitmap(const BottomAreaItem& item) const;

  /// Holds those nodes, and `charaContainer` among them.
  Ref<Container> dynamicForegroundContainer;
  /// Comes with the creature; a room without one calls this.
  void addDynamicForegroundContainer();
  void clearDynamicForegroundContainer() { dynamicForegroundContainer->removeAllChildren(); }

  void addChara(const Ref<Chara>& creature, double x, double y) override;
  void dispose() override;

 protected:
  void setUp() override;
};
