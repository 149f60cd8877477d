/*
 * Holds the edited room as a stack of children: the background, five layers of sprites, and the
 * pictures of object and table between them. furnish builds the stack once, and the child order it
 * sets is the depth order. Later changes rely on it, as a new furniture picture finds its place by
 * the layer in front of it. Touches leave through one signal, and createDecoLayout reads the
 * arrangement back from the same layers.
 */
#include "scenes/deco/DecoLayoutRoomContainer.h"

#include "model/ClientConfig.h"
#include "model/Item.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/equipment/ItemInfoCeiling.h"
#include "model/itemInfo/equipment/ItemInfoOverWall.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"
#include "platform/display/Pixels.h"
#include "platform/display/Quality.h"
#include "scenes/room/RoomParams.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "zel/display/LayoutConst.h"

void DecoLayoutRoomContainer::furnish(const RoomParams& params, const Equipments& equipments) {
  addWallAndFloor(params.wallAndFloor);
  overWallContainer = addLayer(params.editable.overWall);
  ceilingContainer = addLayer(params.editable.ceiling);
  smallObjBehindObjContainer = addLayer(params.editable.smallObjBehindObj);
  smallObjBehindObjContainer->order = SmallObjOrder::BEHIND_OBJ;
  if (params.obj) placeObject(params.obj, equipments);
  smallObjBehindTableContainer = addLayer(params.editable.smallObjBehind);
  smallObjBehindTableContainer->order = SmallObjOrder::BEHIND_TABLE;
  if (params.table) placeTable(params.table, equipments);
  smallObjFrontTableContainer = addLayer(params.editable.smallObjFront);
}

void DecoLayoutRoomContainer::dispose() {
  release(table_.picture);
  release(obj_.picture);
  for (const Layer& layer : layers_) layer->dispose();
  RoomContainerBase::dispose();
}

// Layers.

DecoLayoutRoomContainer::Layer DecoLayoutRoomContainer::addLayer(const Layer& layer) {
  layer->sigTouch.add(this, &DecoLayoutRoomContainer::relayTouch);
  sigSetX.add(layer.get(), &DecoItemSpriteContainer::onChangeRoomX);
  layers_.push_back(layer);
  return addChild(layer);
}

DecoLayoutRoomContainer::Layers DecoLayoutRoomContainer::getContainer(const ClassInfo& kind) const {
  // The match is exact, so a subclass of these kinds would get all five layers. Small objects and
  // materials share three, which is why getAllItems still has to test each sprite.
  if (kind == classOf<ItemInfoSmallObj>() || kind == classOf<ItemInfoMaterial>()) {
    return {smallObjBehindTableContainer, smallObjFrontTableContainer, smallObjBehindObjContainer};
  }
  if (kind == classOf<ItemInfoCeiling>()) return {ceilingContainer};
  if (kind == classOf<ItemInfoOverWall>()) return {overWallContainer};
  return layers_;
}

const DecoLayoutRoomContainer::Layer& DecoLayoutRoomContainer::smallObjContainer(
    SmallObjOrder order) const {
  if (order == SmallObjOrder::FRONT_TABLE) return smallObjFrontTableContainer;
  return order == SmallObjOrder::BEHIND_TABLE ? smallObjBehindTableContainer
                                              : smallObjBehindObjContainer;
}

void DecoLayoutRoomContainer::addNew(const Ref<DecoItemSprite>& sprite) {
  if (sprite->isOverWall()) return overWallContainer->add(sprite);
  if (sprite->isCeiling()) return ceilingContainer->add(sprite);
  if (!sprite->isOverfloor()) return smallObjFrontTableContainer->add(sprite);
  // Lying pieces go to the hindmost small-object layer. addBehind sets the new one under those
  // that stand there, and moveMostFront then brings it before the others that lie on the floor.
  smallObjBehindObjContainer->addBehind(sprite);
  smallObjBehindObjContainer->moveMostFront(sprite);
}

void DecoLayoutRoomContainer::removeDecoItemById(int itemId) {
  for (const Layer& layer : layers_) layer->removeByItemId(itemId);
}

void DecoLayoutRoomContainer::setEnabledTouchContainers(bool enabled) {
  isTouchable_ = enabled;
  // A hidden layer stays untouchable even while touching is on. The flag is remembered so that
  // setLayersVisible can give the layer its touch back when it shows again.
  for (const Layer& layer : layers_) layer->setEnableTouch(enabled && layer->visible());
}

void DecoLayoutRoomContainer::setLayersVisible(const Layers& layers, bool visible) {
  for (const Layer& layer : layers) {
    layer->setVisible(visible);
    layer->setEnableTouch(visible && isTouchable_);
  }
}

void DecoLayoutRoomContainer::relayTouch(const Ref<DecoItemSprite>& sprite, const Layer& layer) {
  sigTouchDecoItemSprite.dispatch(sprite, layer);
}

// What stands here.

DecoLayout DecoLayoutRoomContainer::createDecoLayout() const {
  DecoLayout layout;
  layout.overWallPlacements = overWallContainer->createPlacements();
  layout.ceilingPlacements = ceilingContainer->createPlacements();
  layout.smallObjBehindObjPlacements = smallObjBehindObjContainer->createPlacements();
  // The plain name stands for the layer behind the table. LayoutDecoItemLoadingScene::createParams
  // uses the same pairs; if one side changed alone, pieces would move to another depth after
  // saving.
  layout.smallObjPlacements = smallObjBehindTableContainer->createPlacements();
  layout.smallObjFrontPlacements = smallObjFrontTableContainer->createPlacements();
  return layout;
}

int DecoLayoutRoomContainer::getPlacedSum(const ClassInfo& kind) const {
  return createDecoLayout().getPlacedSum(kind);
}

int DecoLayoutRoomContainer::getPlacedNum(const ItemInfo& info) const {
  return createDecoLayout().getPlacedNum(info);
}

std::vector<Ref<Item>> DecoLayoutRoomContainer::getAllItems(const ClassInfo& kind) const {
  // Sprites with ids 7, 3, 7 give 3 with one piece and 7 with two, in order of id.
  std::map<int, int> counts;
  for (const Layer& layer : getContainer(kind)) {
    for (const auto& sprite : layer->sprites()) {
      if (kind.isInstance(*sprite->itemInfo)) ++counts[sprite->itemInfo->id];
    }
  }
  std::vector<Ref<Item>> items;
  for (auto [id, num] : counts) items.push_back(Item::create(id, num));
  return items;
}

// The furniture.

void DecoLayoutRoomContainer::Slot::setX(double x) const {
  if (picture) picture->setX(x + left);
}

// The slot must be empty, since its old picture would stay among the children with nothing left to
// remove it by.
void DecoLayoutRoomContainer::fill(Slot& slot, const Ref<Loader>& clip, QPointF place, int index) {
  constexpr QRectF Seen(-550, -250, 1100, 550);  // from either slot, wherever it is shifted
  double density = LayoutConst::ROOM_OBJECT_SCALE * RoomViewHelper::fineness();
  QRectF bounds = clip->contentBounds() & Seen;
  // Rounded up so that no edge is cut off, 150.3 making 151, and at least 1 so that a clip with
  // nothing in the seen area still gets a size.
  auto whole = [&](double length) { return std::max(1, int(std::ceil(length * density))); };
  auto pixels = make<Pixels>(whole(bounds.width()), whole(bounds.height()));
  QualityGuard raised(Quality::Best);
  // Without the shift, what lies left of the clip's origin or above it would fall outside the
  // pixels. The scale of 1 / density below undoes the scaling, so the picture keeps the clip's
  // size in the room.
  pixels->draw(*clip,
               Matrix::scaling(density, density) * Matrix::translation(-bounds.x(), -bounds.y()));
  clip->unload();

  slot = {make<Bitmap>(pixels), bounds.x()};
  slot.picture->setScale(1 / density);
  slot.picture->setAlpha(ClientConfig::instance().objAndTableOpacityWhenLayoutDeco / 100.);
  slot.setX(place.x());
  slot.picture->setY(place.y() + bounds.y());
  addChildAt(slot.picture, index == OnTop ? numChildren() : index);
}

int DecoLayoutRoomContainer::vacate(Slot& slot, const Layer& before) {
  if (Ref<Bitmap> old = std::exchange(slot.picture, nullptr)) {
    removeChild(old);
    release(old);
  }
  // Looked up after the removal, which moves what lies in front down by one: with the picture at 5
  // and the layer at 6, the layer is then at 5, and a picture inserted there pushes it back to 6.
  return indexOf(before.get());
}

void DecoLayoutRoomContainer::addObject(const Ref<Loader>& clip, int x, int y, int index) {
  fill(obj_, clip, {calculateObjectX(x), calculateObjectY(y)}, index);
}

void DecoLayoutRoomContainer::addTable(const Ref<Loader>& clip, int x, int y, int index) {
  fill(table_, clip, {calculateTableX(x), calculateTableY(y)}, index);
}

void DecoLayoutRoomContainer::addTableAsObject(const Ref<Loader>& clip, int x, int y, int index) {
  // The x belongs to the slot, the y to the kind of piece: a table in the object slot takes the
  // object's x but the table's y.
  fill(obj_, clip, {calculateObjectX(x), calculateTableY(y)}, index);
}

void DecoLayoutRoomContainer::addObjectAsTable(const Ref<Loader>& clip, int x, int y, int index) {
  fill(table_, clip, {calculateTableX(x), calculateObjectY(y)}, index);
}

Ref<Loader> DecoLayoutRoomContainer::replaceObject(const Ref<Loader>& clip, int x, int y) {
  // vacate is an argument, so it has run before addObject starts: fill finds the slot empty and
  // the index counted without the old picture.
  addObject(clip, x, y, vacate(obj_, smallObjBehindTableContainer));
  return nullptr;
}

Ref<Loader> DecoLayoutRoomContainer::replaceTable(const Ref<Loader>& clip, int x, int y) {
  addTable(clip, x, y, vacate(table_, smallObjFrontTableContainer));
  return nullptr;
}

Ref<Loader> DecoLayoutRoomContainer::replaceTableAsObject(const Ref<Loader>& clip, int x, int y) {
  addTableAsObject(clip, x, y, vacate(obj_, smallObjBehindTableContainer));
  return nullptr;
}

Ref<Loader> DecoLayoutRoomContainer::replaceObjectAsTable(const Ref<Loader>& clip, int x, int y) {
  addObjectAsTable(clip, x, y, vacate(table_, smallObjFrontTableContainer));
  return nullptr;
}
