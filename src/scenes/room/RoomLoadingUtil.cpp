/*
 * Loads the clips and decorations of a room, bakes them in layers and draws the assembled room
 * into one bitmap. `createImage` chains four stages: the load, then wall and floor, then the small
 * objects, then the final drawing, with a short pause before each of the last three. They pass
 * their results on through the fields, so their order is fixed and one object can't work on two
 * pictures at once.
 */
#include "scenes/room/RoomLoadingUtil.h"

#include <QScopeGuard>

#include "async/Futures.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "platform/display/Pixels.h"
#include "platform/display/Quality.h"
#include "platform/stage/Stage.h"
#include "scenes/room/CachedRoomContainer.h"
#include "scenes/room/RoomParams.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "service/LoaderService.h"
#include "util/FutureCreator.h"

RoomLoadingUtil::RoomLoadingUtil(const Equipments& equipments, DecoLayout decoLayout)
    : equipments_(equipments), decoLayout_(std::move(decoLayout)) {}

Future<Ref<Bitmap>> RoomLoadingUtil::createImage(bool withoutChara, int width, int height) {
  Future<> back = inAFrameOfItsOwn(load(withoutChara), [this] {
    baked_ = make<RoomParams>();
    baked_->wallAndFloor = RoomViewHelper::createWallAndFloorBitmap(
        wall_, floor_, RoomViewHelper::BackLayers::of(decoLayout_, *decoLoaders_));
    wall_->unload();
    floor_->unload();
  });
  Future<> layers = inAFrameOfItsOwn(back, [this] { bakeLayers(); });
  return inAFrameOfItsOwn(layers, [=, this] { picture_ = draw(width, height); })
      .convert(this, [this] { return picture_; });
}

Future<> RoomLoadingUtil::inAFrameOfItsOwn(const Future<>& before, std::function<void()> step) {
  // The pause lasts one frame, so that the stages don't all run in the same one; at 25 frames a
  // second it would be 40 ms.
  return before.chain(this, [] { return Futures::delayed(1.0 / Stage::FrameRate); })
      .chain(this, [step = std::move(step)]() -> Result<> {
        // An exception thrown while drawing becomes the future's error here and doesn't leave the
        // callback.
        try {
          step();
          return {};
        } catch (const std::exception& thrown) {
          return Error(Error::Kind::Data, QString::fromUtf8(thrown.what()));
        }
      });
}

Future<> RoomLoadingUtil::load(bool withoutChara) {
  std::vector<AnyFuture> futures;
  auto fetch = [&](const Ref<ItemInfo>& info) {
    Ref<Loader> loader = $loader().createLoader(info.as<ItemInfoEquipment>());
    // The loader's own future goes in as it is, with nothing to replace a file that fails.
    futures.push_back(FutureCreator::loader(loader));
    return loader;
  };
  wall_ = fetch(equipments_.wall());
  floor_ = fetch(equipments_.floor());
  table_ = fetch(equipments_.table());
  obj_ = fetch(equipments_.obj());
  // Left null otherwise, by which `draw` knows to add no creature.
  if (!withoutChara) clothes_ = fetch(equipments_.clothes());
  decoLoaders_ = make<DecoLoaders>();
  for (const DecoPlacement& placement : DecoItemHelper::allPlacements(decoLayout_)) {
    futures.push_back(decoLoaders_->load(placement));
  }
  return Futures::parallel(futures).withoutValue();
}

void RoomLoadingUtil::bakeLayers() {
  auto bake = [this](const DecoLayout::Layer& placements) {
    return RoomViewHelper::createSmallObjBitmap(
        *DecoItemHelper::createDecoContainer(placements, *decoLoaders_));
  };
  baked_->smallObjBehind = bake(decoLayout_.smallObjPlacements);
  baked_->front.smallObjFrontUpper = bake(decoLayout_.smallObjFrontPlacements);
}

Ref<Bitmap> RoomLoadingUtil::draw(int width, int height) {
  constexpr QPointF CreatureSpot(249, 350);
  constexpr double Enlarged = 1.01;  // the floor ends a little above the room's edge
  Ref<RoomParams> params = std::exchange(baked_, nullptr);
  params->obj = obj_;
  params->table = table_;
  auto room = make<CachedRoomContainer>();
  // Runs after the bitmap is made, and also when drawing throws.
  auto released = qScopeGuard([&] { room->dispose(); });
  room->furnish(*params, equipments_);
  if (clothes_) room->addChara(make<Chara>(clothes_), CreatureSpot.x(), CreatureSpot.y());

  QualityGuard raised(Quality::High);
  auto pixels = make<Pixels>(width, height, 0xFFFFFFFF);
  // Scaled from the top left corner, so the excess is cut at the right and bottom: at 498 by 372
  // the room measures about 503 by 376, and some 5 and 4 pixels fall outside.
  pixels->draw(*room, Matrix::scaling(Enlarged * width / RoomContainerBase::ROOM_WIDTH,
                                      Enlarged * height / RoomContainerBase::ROOM_HEIGHT));
  return make<Bitmap>(pixels);
}
