/*
 * Opens the party room's editor by way of a loading scene. The entry function replaces the current
 * scene by the loader, which hands its slot and the loaded params on to LayoutPartyRoomScene, or
 * goes back to the party room.
 */
#include "scenes/party/editor/LayoutPartyRoomLoadingScene.h"

#include "scenes/party/editor/LayoutPartyRoomScene.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

void TransitSceneUtil::transitLayoutPartyRoomScene(const Ref<RoomSlot>& roomSlot,
                                                   const std::optional<Equipments>& equipments,
                                                   const std::optional<DecoLayout>& decoLayout) {
  LayoutDecoItemLoadingScene::resetGuides();
  replaceByLoading(make<LayoutPartyRoomLoadingScene>(roomSlot, equipments, decoLayout), {},
                   Retries::Anew);
}

void LayoutPartyRoomLoadingScene::transitScene(const Ref<RoomParams>& params) {
  Director::replaceScene(make<LayoutPartyRoomScene>(roomSlot_), params);
}

Ref<Scene> LayoutPartyRoomLoadingScene::createRetryScene() const {
  // The retry gets the optional values as they were given, so absent ones fall back to the slot
  // again.
  return make<LayoutPartyRoomLoadingScene>(roomSlot_, givenEquipments, givenLayout);
}

void LayoutPartyRoomLoadingScene::returnPrevScene() {
  TransitSceneUtil::transitPartyRoomScene();
}
