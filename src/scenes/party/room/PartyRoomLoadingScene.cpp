/*
 * Gathers what the party room needs for its current mode, bakes the room into one bitmap and opens
 * the room scene with both. transitPartyRoomScene fetches party data and friends first, because
 * the constructor already asks PartyHelper for the mode. That mode then stays in params_ and
 * decides which characters, script, logo and records are loaded. The overridden steps share
 * params_ for the final result and baked for the layers on their way into the bitmap.
 */
#include "scenes/party/room/PartyRoomLoadingScene.h"

#include "helper/party/LoadRetry.h"
#include "helper/player/OwnerDataLocator.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFurniture.h"
#include "model/player/UserData.h"
#include "scenes/party/room/TestPlayingPartyMode.h"
#include "scenes/room/CachedRoomContainer.h"
#include "scenes/room/ErrorPicture.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "service/social/FriendHelper.h"
#include "service/social/UserDataCache.h"
#include "ui/GlobalTab.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

namespace {

AnyFuture loadMemberRecords() {
  std::vector<QString> ids{PartyHelper::slot()->friend1, PartyHelper::slot()->friend2};
  // Empty ids are dropped, and with none left no request is made.
  std::erase(ids, QString());
  return ids.empty() ? AnyFuture() : UserDataCache::loadUsers(ids);
}

}  // namespace

void TransitSceneUtil::transitPartyRoomScene(bool invisibleCloseButton) {
  fetchAndOpen(Futures::parallel(PartyHelper::loadPartyDataIfNeed(), FriendHelper::getFriends()),
               "パーティールームの取得に失敗しました", [invisibleCloseButton] {
                 replaceByLoading(make<PartyRoomLoadingScene>(invisibleCloseButton), {},
                                  Retries::Anew);
               });
}

PartyRoomLoadingScene::PartyRoomLoadingScene(bool invisibleCloseButton) {
  params_->mode = PartyHelper::getModeClass();
  params_->invisibleCloseButton = invisibleCloseButton;
}

Ref<UserData> PartyRoomLoadingScene::userData() const {
  // The room comes from the party's slot, through equipments and decoLayout, so no player's record
  // is named here.
  return nullptr;
}

AnyFuture PartyRoomLoadingScene::load() {
  auto goHome = [] {
    // A developer's test puts the real room back as it ends.
    if (PartyHelper::isPartyScriptTest()) TestPlayingPartyMode::sigComplete.dispatch();
    TransitSceneUtil::transitHome();
  };
  // Set up before the base class starts to load, so that it is in place for the first failure.
  LoadRetry::leaveAfterLastTry(*this, [this] { ignore = true; }, goHome);
  OwnerDataLocator::set(nullptr);
  return RoomLoadingBaseScene::load();
}

bool PartyRoomLoadingScene::retry() {
  ignore = true;
  // The new scene asks PartyHelper for the mode again, so a retry follows a party that has moved
  // on meanwhile.
  return LoadRetry::again(make<PartyRoomLoadingScene>(params_->invisibleCloseButton));
}

std::vector<AnyFuture> PartyRoomLoadingScene::createItemFutures() {
  using enum PartyHelper::Mode;
  std::vector<AnyFuture> futures = RoomLoadingBaseScene::createItemFutures();
  PartyHelper::Mode mode = params_->mode;
  if (mode == Waiting) return futures;

  Ref<RoomSlot> slot = PartyHelper::slot();
  params_->friendClothes = {PartyRoomScene::createClothesLoader(slot->friend1Clothes()),
                            PartyRoomScene::createClothesLoader(slot->friend2Clothes())};
  loadCharas(params_->friendClothes, "ぽむる友", futures);
  // The choice of presents shows no guests; ChoicePartyRewardMode loads them itself if the player
  // opens the result.
  if (mode != ChoiceReward) {
    params_->guestLoaders = PartyRoomScene::createGuestLoaders();
    loadCharas(params_->guestLoaders, "ゲスト", futures);
  }
  if (mode == Playing || mode == TestPlaying) {
    futures.push_back(PartyHelper::loadPartyScript().then(
        this, [this](const Ref<Script>& script) { params_->partyScript = script; }));
  }
  if (mode != TestPlaying) {
    futures.push_back(PartyHelper::loadPartyNameLogo().then(
        this, [this](const Ref<Loader>& logo) { params_->partyNameLogo = logo; }));
    futures.push_back(loadMemberRecords());
  }
  return futures;
}

void PartyRoomLoadingScene::loadCharas(std::vector<Ref<Loader>>& clips, const char* typeName,
                                       std::vector<AnyFuture>& futures) {
  constexpr int BeyondItemsAndJobs = -20'000'000;
  int number = 0;
  for (Ref<Loader>& clip : clips) {
    // futures grows with each clip, so the keys differ across both calls: with 6 futures before,
    // two friends get -20'000'006 and -20'000'007, and the guests go on from -20'000'008.
    int key = BeyondItemsAndJobs - static_cast<int>(futures.size());
    // The error picture is written through a reference into the caller's vector, so that list in
    // params_ must not be resized or replaced while loading is under way.
    futures.push_back(orElse(createFuture(clip, typeName + QString::number(++number)), key,
                             [&clip] { clip = ErrorPicture::creature(); }));
  }
}

LoadingBaseScene::Steps PartyRoomLoadingScene::preparations() {
  baked = make<RoomParams>();
  auto bakeLayers = [this] {
    baked->smallObjBehind = bakeLayer(loadedLayout.smallObjPlacements);
    baked->front.smallObjFrontUpper = bakeLayer(loadedLayout.smallObjFrontPlacements);
  };
  // flattenRoom has to come last, as it uses up the layers that the steps before it leave in
  // baked.
  return {[this] { bakeBack(); }, bakeLayers, [this] { params_->wallAndFloor = flattenRoom(); }};
}

Ref<RoomParams> PartyRoomLoadingScene::createParams() {
  params_->clothes = clothes;
  return params_;
}

Ref<Bitmap> PartyRoomLoadingScene::flattenRoom() {
  Ref<RoomParams> layers = std::exchange(baked, nullptr);
  // The furniture stands where it was drawn for, wherever the player has shifted it.
  Equipments unshifted = equipments();
  // This changes a local copy, so the slot keeps the player's shifts.
  unshifted.objX = unshifted.tableX = 0;

  auto room = make<CachedRoomContainer>();
  // The layers go in from back to front: wall, object, small things behind the table, the table,
  // and those before it.
  room->addWallAndFloor(layers->wallAndFloor);
  room->placeObject(obj, unshifted);
  room->addSmallObjBehindTable(layers->smallObjBehind);
  room->placeTable(table, unshifted);
  room->addSmallObjFrontTable(layers->front.smallObjFrontUpper);

  bool isBackdrop = params_->mode == PartyHelper::Mode::GuestResult ||
                    params_->mode == PartyHelper::Mode::ChoiceReward;
  Ref<Bitmap> picture = RoomViewHelper::createFlatRoomBitmap(*room, isBackdrop);
  room->dispose();
  return picture;
}

void PartyRoomLoadingScene::transitScene(const Ref<RoomParams>& params) {
  GlobalTab::instance().setEnable(true);
  Director::replaceScene(classOf<PartyRoomScene>(), params);
}
