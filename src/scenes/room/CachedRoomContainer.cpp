/*
 * Builds a room from prepared pictures and keeps the bottom-area items with their bitmaps, so that
 * single items can be drawn again. setUp must run before creatures are added, because it makes the
 * foreground container that addChara attaches.
 */
#include "scenes/room/CachedRoomContainer.h"

#include "scenes/room/RoomParams.h"

void CachedRoomContainer::setUp() {
  RoomContainerBase::setUp();
  dynamicForegroundContainer = make<Container>();
}

// The bitmaps are released before the map that holds them is emptied; the base class goes last.
void CachedRoomContainer::dispose() {
  release(smallObjBehindTable);
  release(smallObjFrontTable);
  for (const auto& [key, picture] : bottomAreaItemBitmaps) release(picture.bitmap);
  setBottomAreaItems({}, {});
  setItemGroups({});
  RoomContainerBase::dispose();
}

void CachedRoomContainer::furnish(const RoomParams& params, const Equipments& equipments) {
  addWallAndFloor(params.wallAndFloor);
  if (params.obj) placeObject(params.obj, equipments);
  if (params.smallObjBehind) addSmallObjBehindTable(params.smallObjBehind);
  if (params.table) placeTable(params.table, equipments);
  if (params.front.smallObjFrontUpper) addSmallObjFrontTable(params.front.smallObjFrontUpper);
  setBottomAreaItems(params.front.bottomAreaItems, params.front.bottomAreaItemBitmaps);
  setItemGroups(params.front.itemGroups);
}

void CachedRoomContainer::setBottomAreaItems(BottomAreaItems items, DecoItemBitmaps bitmaps) {
  bottomAreaItems = std::move(items);
  bottomAreaItemBitmaps = std::move(bitmaps);
}

// Makes a new Bitmap from the stored pixels, so the caller's copy has its own position and parent.
// Returns null if the item has no picture. Item 12 at 3, 4 is named "item_12_3_4".
Ref<Bitmap> CachedRoomContainer::getItemBitmap(const BottomAreaItem& item) const {
  auto found = bottomAreaItemBitmaps.find(item.dictionaryKey());
  if (found == bottomAreaItemBitmaps.end()) return nullptr;
  const DecoItemBitmap& picture = found->second;
  const DecoPlacement& placement = item.decoPlacement;
  auto bitmap = make<Bitmap>(picture.bitmap->pixels());
  QPointF corner = picture.cornerAt(placement);
  bitmap->setPosition(corner.x(), corner.y());
  bitmap->setScale(picture.bitmap->scaleX(), picture.bitmap->scaleY());
  bitmap->setName(
      QStringLiteral("item_%1_%2_%3").arg(placement.itemInfoId).arg(placement.x).arg(placement.y));
  return bitmap;
}

void CachedRoomContainer::addDynamicForegroundContainer() {
  // Only the first creature attaches the container; later calls leave its place among the children
  // unchanged.
  if (dynamicForegroundContainer->parent() != this) addChild(dynamicForegroundContainer);
}

void CachedRoomContainer::addChara(const Ref<Chara>& creature, double x, double y) {
  RoomContainerBase::addChara(creature, x, y);
  addDynamicForegroundContainer();
}
