/*
 * Adds the script and a party's guest to the files that the base loads, and bakes the party's
 * small furniture for the next screen. The base calls loadMore when the companions and party data
 * are settled, and createNextSceneParameters when the files are there. The guest travels through
 * ValentineUtil's shared state and not through the params. The two scenes at the end differ in
 * where the outing and guest come from and in which screen follows.
 */
#include "scenes/travel/outing/TravelLoadingScene.h"

#include "helper/valentine/ValentineUtil.h"
#include "model/ContentPath.h"
#include "model/DebugConfig.h"
#include "scenes/room/ErrorPicture.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/deco/DecoItemSpriteContainer.h"
#include "scenes/room/deco/DecoLoaders.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "scenes/travel/outing/MemoryTravelScene.h"
#include "scenes/travel/outing/TravelScene.h"
#include "script/ScriptLoader.h"
#include "service/LoaderService.h"

namespace {

/// Authors try theirs out from the package.
QString scriptOf(const TravelInfo& travel) {
  bool isTriedOut = DebugConfig::isDevelopment && LoaderService::isTravelTestMode;
  return isTriedOut ? contentPath("/test_travel_script/", travel.script, ".tlk")
                    : travel.scriptPath();
}

}  // namespace

Ref<V2018GuestInfo> TravelLoadingSceneBase2::guest() const {
  return UserData::viewer()->travel.v2018GuestInfo();
}

void TravelLoadingSceneBase2::loadMore(std::vector<AnyFuture>& futures) {
  auto script = ScriptLoader::load(scriptOf(*params->travel));
  script.then(this, [this](const Ref<Script>& loaded) { params->script = loaded; });
  // Doing without the script leaves params->script null, and the next screen then poses the
  // creatures itself.
  futures.push_back(orElse(script, keyOf(PlaceFile::Script), [] {}));
  if (!isParty()) return;

  // Both shared values are overwritten before the early return, so a party without a guest doesn't
  // show the one from an earlier party.
  Ref<V2018GuestInfo> visitor = ValentineUtil::currentGuest() = guest();
  ValentineUtil::guestLoader() = nullptr;
  if (!visitor) return;
  auto clip = FutureCreator::loader($loader().createCharaLoader("chara_" + visitor->charaSwf));
  clip.then(this, [](const Ref<Loader>& loader) { ValentineUtil::guestLoader() = loader; });
  futures.push_back(orElse(clip, keyOf(PlaceFile::Guest),
                           [] { ValentineUtil::guestLoader() = ErrorPicture::creature(); }));
}

void TravelLoadingSceneBase2::createNextSceneParameters() {
  TravelLoadingSceneBase::createNextSceneParameters();
  if (!isParty()) return;
  // Small objects become two flat bitmaps because the table, which stays a clip of its own, is
  // placed between them.
  auto bake = [this](const DecoLayout::Layer& placements) {
    return RoomViewHelper::createSmallObjBitmap(
        *DecoItemHelper::createDecoContainer(placements, *decoLoaders));
  };
  const DecoLayout& layout = ValentineUtil::partyRoomDecoLayout();
  params->smallObjBehind = bake(layout.smallObjPlacements);
  params->smallObjFront = bake(layout.smallObjFrontPlacements);
  params->table = table;
  params->obj = obj;
}

Ref<Scene> TravelLoadingScene::createNextScene() const {
  return make<TravelScene>();
}

MemoryTravelLoadingScene::MemoryTravelLoadingScene(Ref<V2018GuestInfo> guest,
                                                   Ref<TravelInfo> travel,
                                                   std::function<void()> returnCallback)
    : guest_(std::move(guest)),
      travel_(std::move(travel)),
      returnCallback_(std::move(returnCallback)) {}

MemoryTravelLoadingScene::~MemoryTravelLoadingScene() = default;

Ref<Scene> MemoryTravelLoadingScene::createNextScene() const {
  return make<MemoryTravelScene>();
}

Ref<V2018GuestInfo> MemoryTravelLoadingScene::guest() const {
  return guest_;
}

void MemoryTravelLoadingScene::createNextSceneParameters() {
  TravelLoadingSceneBase2::createNextSceneParameters();
  // The same callback serves both ways out: the return button calls it after a successful load,
  // leaveAfterFailure after a failed one.
  params->returnCallback = returnCallback_;
}
