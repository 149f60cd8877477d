/*
 * Loads the files of a room side by side, bakes its still layers into bitmaps and passes the whole
 * to the next scene. `createItemFutures` fills the loader fields and `loadedLayout`, and puts the
 * files through `brokenFiles`, so that a hopeless clip can be replaced in its field. The steps
 * from `preparations` draw from those fields into `baked`, so they need the load to be over. At
 * the end `createParams` adds the live clips to `baked`, and the music changes just before the
 * scene does.
 */
#include "scenes/room/RoomLoadingBaseScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "model/player/UserData.h"
#include "scenes/room/ErrorPicture.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "service/LoaderService.h"
#include "zel/loader/SoundLoader.h"

RoomLoadingBaseScene::RoomLoadingBaseScene() {
  TimeoutSec = BrokenFiles::RoundSec;
}

RoomLoadingBaseScene::~RoomLoadingBaseScene() = default;

Equipments RoomLoadingBaseScene::equipments() const {
  return userData()->equipments;
}

DecoLayout RoomLoadingBaseScene::decoLayout() const {
  return userData()->decoLayout;
}

// Loading.

void RoomLoadingBaseScene::setUp() {
  LoadingBaseScene::setUp();
  // Asked here and not in the constructor, where a virtual call would not yet reach the override
  // of a derived room.
  brokenFiles.bearsRefusals = opensWithoutBrokenFiles();
}

AnyFuture RoomLoadingBaseScene::load() {
  return Futures::parallel(createItemFutures());
}

std::vector<AnyFuture> RoomLoadingBaseScene::createItemFutures() {
  Equipments equipped = equipments();
  wall = $loader().createLoader(equipped.wall());
  floor = $loader().createLoader(equipped.floor());
  table = $loader().createLoader(equipped.table().as<ItemInfoEquipment>());
  obj = $loader().createLoader(equipped.obj().as<ItemInfoEquipment>());
  std::vector<AnyFuture> futures{
      loadClip(wall, equipped.wallId, "かべ"), loadClip(floor, equipped.floorId, "ゆか"),
      loadClip(table, equipped.tableId, "テーブル"), loadClip(obj, equipped.objId, "もの")};
  if (needChara()) {
    clothes = createCharaLoader();
    futures.push_back(loadClip(clothes, equipped.clothesId, "きせかえ"));
  }
  futures.push_back(loadMusic());
  for (const AnyFuture& decoration : createDecoItemLoadFuture()) futures.push_back(decoration);
  return futures;
}

Ref<Loader> RoomLoadingBaseScene::createCharaLoader() {
  // Without an owner `hasOwnLook` is false, so no null player is dereferenced; the clothes then
  // come from `clothesItemInfo`, which a room can override.
  Ref<UserData> owner = userData();
  bool hasOwnLook = owner && (owner->isTekipomul() || owner->isKuragepomul());
  return $loader().createLoader(hasOwnLook ? ItemInfoUtil::clothesOf(*owner) : clothesItemInfo());
}

AnyFuture RoomLoadingBaseScene::loadClip(Ref<Loader>& clip, int itemId, const QString& typeName) {
  // `clip` is one of this scene's fields, taken by reference, so the error picture lands where
  // baking and `createParams` look for it. Comparing addresses tells which field it is: that of
  // the clothes gets a creature, the others a plain error picture.
  return orElse(createFuture(clip, typeName), itemId, [this, &clip] {
    clip = &clip == &clothes ? ErrorPicture::creature() : ErrorPicture::create();
  });
}

AnyFuture RoomLoadingBaseScene::loadMusic() {
  Ref<UserData> owner = userData();
  Ref<ItemInfoCd> cd =
      owner && owner->isKuragepomul() ? ItemInfoUtil::kurageBgm() : equipments().cd();
  QString name = cd ? cd->mp3 : QString();
  const Ref<XSound>& held = RoomBgmLocator::bgm();
  // The same track plays on: `newMusic_` stays unset, which tells `onCompleteLoad` to leave the
  // locator alone.
  if (held && held->name() == name) return Futures::delayed(0.2);
  newMusic_ = name;
  auto music = cd && !cd->mp3Url().isEmpty()
                   ? SoundLoader::load(name)
                   : Futures::error<Ref<Sound>>({Error::Kind::Data, "there is no music " + name});
  createFuture(music, "BGM");
  music.then(this, [this](const Ref<Sound>& sound) { bgm = sound; });
  // There is nothing to put in its place: `bgm` stays null while `newMusic_` is set, and that pair
  // means silence.
  return orElse(music, equipments().cdId, [] {});
}

std::vector<AnyFuture> RoomLoadingBaseScene::createDecoItemLoadFuture() {
  // Kept for the baking steps: a layout changed in the meantime could name decorations that
  // `decoLoaders` never loaded.
  loadedLayout = decoLayout();
  decoLoaders = make<DecoLoaders>();
  return decoLoaders->loadAll(loadedLayout, this, brokenFiles);
}

Future<> RoomLoadingBaseScene::orElse(const AnyFuture& file, int itemId,
                                      std::function<void()> doWithout) {
  return brokenFiles.orElse(this, file, itemId, std::move(doWithout));
}

void RoomLoadingBaseScene::handlePararellError(const std::vector<Ref<ParallelResult>>& results) {
  bool isSilent = std::ranges::any_of(results, [](const Ref<ParallelResult>& result) {
    return result->isError() && result->error().kind == Error::Kind::Timeout;
  });
  if (opensWithoutBrokenFiles() || !isSilent) {
    return LoadingBaseScene::handlePararellError(results);
  }
  MAX_RETRY = 0;
  TimeoutSec = 0;
}

// Baking.

LoadingBaseScene::Steps RoomLoadingBaseScene::preparations() {
  baked = make<RoomParams>();
  auto bakeFront = [this] { baked->front = FrontLayer::bake(loadedLayout, *decoLoaders); };
  auto bakeMiddle = [this] { baked->smallObjBehind = bakeLayer(loadedLayout.smallObjPlacements); };
  return {bakeFront, [this] { bakeBack(); }, bakeMiddle};
}

void RoomLoadingBaseScene::bakeBack() {
  baked->wallAndFloor = RoomViewHelper::createWallAndFloorBitmap(
      wall, floor, RoomViewHelper::BackLayers::of(loadedLayout, *decoLoaders));
  // Not before the bitmap is drawn from them. `createParams` hands on neither, unlike the table,
  // the object and the clothes, which stay live.
  wall->unload();
  floor->unload();
}

Ref<Bitmap> RoomLoadingBaseScene::bakeLayer(const DecoLayout::Layer& placements) const {
  return RoomViewHelper::createSmallObjBitmap(
      *DecoItemHelper::createDecoContainer(placements, *decoLoaders));
}

void RoomLoadingBaseScene::onCompleteLoad() {
  if (ignore) return;
  Ref<RoomParams> params = createParams();
  if (newMusic_) RoomBgmLocator::setBgm(bgm ? make<XSound>(bgm, 1, *newMusic_) : nullptr);
  transitScene(params);
}

Ref<RoomParams> RoomLoadingBaseScene::createParams() {
  // Takes `baked` out of the scene, so this works once for each run of `preparations`.
  Ref<RoomParams> params = std::exchange(baked, nullptr);
  params->table = table;
  params->obj = obj;
  params->clothes = clothes;
  params->script = getScripts();
  params->userData = userData();
  return params;
}
