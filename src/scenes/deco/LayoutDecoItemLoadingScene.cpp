/*
 * Loads a room for the editor and then gives up its place to it. What the caller passed in wins
 * over the player's own room; preparations bakes the background, createParams adds the placements
 * as live layers, and transitScene hands the result over. A failed try ends in retry, which starts
 * a fresh scene with the same givens, or at last in onGiveUp, which leads back. Both set ignore to
 * mark this scene as done with.
 */
#include "scenes/deco/LayoutDecoItemLoadingScene.h"

#include "model/player/UserData.h"
#include "scenes/deco/AdvanceLayoutDecoItemScene.h"
#include "scenes/deco/lists/SelectDecoItemScene.h"
#include "scenes/deco/modes/ChoiceItemMode.h"
#include "scenes/deco/modes/LayoutDecoItemMode.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

void TransitSceneUtil::openDecoEditor(const std::optional<Equipments>& equipments,
                                      const std::optional<DecoLayout>& decoLayout) {
  // Done here and not in the scene, because a retry makes a new scene and would bring the guides
  // back.
  LayoutDecoItemLoadingScene::resetGuides();
  replaceByLoading(make<LayoutDecoItemLoadingScene>(equipments, decoLayout), {}, Retries::Anew);
}

LayoutDecoItemLoadingScene::LayoutDecoItemLoadingScene(std::optional<Equipments> equipments,
                                                       std::optional<DecoLayout> decoLayout)
    : givenEquipments(equipments),
      givenLayout(std::move(decoLayout)),
      errand_(UserData::viewer()->errand()) {}

void LayoutDecoItemLoadingScene::resetGuides() {
  *ChoiceItemMode::alreadyShowMessage = false;
  *LayoutDecoItemMode::alreadyShowMessage = false;
  *SelectDecoItemScene::selected = false;
}

void LayoutDecoItemLoadingScene::setUp() {
  RoomLoadingBaseScene::setUp();
  sigMAXRetry.add(this, &LayoutDecoItemLoadingScene::onGiveUp);
}

Ref<UserData> LayoutDecoItemLoadingScene::userData() const {
  return UserData::viewer();
}

Equipments LayoutDecoItemLoadingScene::equipments() const {
  return givenEquipments.value_or(RoomLoadingBaseScene::equipments());
}

DecoLayout LayoutDecoItemLoadingScene::decoLayout() const {
  return givenLayout.value_or(RoomLoadingBaseScene::decoLayout());
}

// When all has come.

/// Nothing but wall and floor stands still in an editor.
LoadingBaseScene::Steps LayoutDecoItemLoadingScene::preparations() {
  return {[this] {
    // createParams takes this object over and leaves null behind, so the step has to run before
    // it.
    baked = make<RoomParams>();
    baked->wallAndFloor = RoomViewHelper::createWallAndFloorBitmap(wall, floor);
    wall->unload();
    floor->unload();
  }};
}

void LayoutDecoItemLoadingScene::onCompleteLoad() {
  RoomLoadingBaseScene::onCompleteLoad();
  // With ignore set, a retry or the giving up is under way, and a reset would start the counting
  // of tries over.
  if (!ignore) retryCount = 0;  // the way home gets tries of its own
}

Ref<RoomParams> LayoutDecoItemLoadingScene::createParams() {
  auto layer = [this](const DecoLayout::Layer& placements) {
    return DecoItemHelper::createDecoContainer(placements, *decoLoaders);
  };
  const DecoLayout& layout = loadedLayout;
  Ref<RoomParams> params = std::exchange(baked, nullptr);
  params->editable = {.overWall = layer(layout.overWallPlacements),
                      .ceiling = layer(layout.ceilingPlacements),
                      .smallObjBehindObj = layer(layout.smallObjBehindObjPlacements),
                      .smallObjBehind = layer(layout.smallObjPlacements),
                      .smallObjFront = layer(layout.smallObjFrontPlacements)};
  params->table = table;
  params->obj = obj;
  params->clothes = clothes;
  // What was given, not what was loaded: empty for the player's own room, where the editor then
  // takes the viewer's equipment itself.
  params->equipments = givenEquipments;
  return params;
}

void LayoutDecoItemLoadingScene::transitScene(const Ref<RoomParams>& params) {
  Director::replaceScene(make<AdvanceLayoutDecoItemScene>(), params);
}

// When it hasn't.

/// Without a network a hundred pieces fail alike: the first speaks for all.
void LayoutDecoItemLoadingScene::handlePararellError(
    const std::vector<Ref<ParallelResult>>& results) {
  auto first = std::ranges::find_if(results, [](const auto& result) { return result->isError(); });
  // With errors at 3 and 7 of a hundred results, the one at 3 is passed on; without an error the
  // base class isn't called.
  if (first != results.end()) RoomLoadingBaseScene::handlePararellError({*first});
}

Ref<Scene> LayoutDecoItemLoadingScene::createRetryScene() const {
  return make<LayoutDecoItemLoadingScene>(givenEquipments, givenLayout);
}

bool LayoutDecoItemLoadingScene::retry() {
  ignore = true;
  Director::replaceScene(createRetryScene());
  return true;
}

void LayoutDecoItemLoadingScene::onGiveUp() {
  ignore = true;
  tellGivingUp().then(this, [this] {
    // Cleared after the player has been told and before leaving, or the way back would begin with
    // its tries used up.
    retryCount = 0;
    returnPrevScene();
  });
}

void LayoutDecoItemLoadingScene::returnPrevScene() {
  TransitSceneUtil::leaveDecoEditor(errand_);
}
