/*
 * Leads into the party room's editor by way of a loading scene. The base class is given the room's
 * equipment and layout, loads them together with the futures added here, and is told which scene
 * to open next, which to make for a retry and where to go back to.
 */
#include "scenes/valentine/editor/LayoutValentinePartyRoomLoadingScene.h"

#include "helper/valentine/ValentineUtil.h"
#include "scenes/valentine/editor/LayoutValentinePartyRoomScene.h"
#include "scenes/valentine/room/ValentinePartyRoomTopScene.h"
#include "service/UserDataService.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

void TransitSceneUtil::transitLayoutValentinePartyRoomScene() {
  LayoutDecoItemLoadingScene::resetGuides();
  replaceByLoading(make<LayoutValentinePartyRoomLoadingScene>(), {}, Retries::Anew);
}

// The room is read from `ValentineUtil` at the moment of construction, so a retry, which makes a
// new scene, reads it again.
LayoutValentinePartyRoomLoadingScene::LayoutValentinePartyRoomLoadingScene()
    : LayoutDecoItemLoadingScene(ValentineUtil::partyRoomEquipments(),
                                 ValentineUtil::partyRoomDecoLayout()) {}

std::vector<AnyFuture> LayoutValentinePartyRoomLoadingScene::createItemFutures() {
  std::vector<AnyFuture> futures = LayoutDecoItemLoadingScene::createItemFutures();
  // Added to the base's futures, not put in their place.
  futures.push_back($userData().addV2018Items());
  return futures;
}

void LayoutValentinePartyRoomLoadingScene::transitScene(const Ref<RoomParams>& params) {
  Director::replaceScene(classOf<LayoutValentinePartyRoomScene>(), params);
}

Ref<Scene> LayoutValentinePartyRoomLoadingScene::createRetryScene() const {
  return make<LayoutValentinePartyRoomLoadingScene>();
}

void LayoutValentinePartyRoomLoadingScene::returnPrevScene() {
  TransitSceneUtil::transitValentinePartyRoomTop(*ValentinePartyRoomTopScene::fromAirPort);
}
