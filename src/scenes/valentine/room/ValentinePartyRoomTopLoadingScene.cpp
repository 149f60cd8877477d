/*
 * Opens the player's own valentine party room by way of a loading step. The transit function
 * records whether the player came from the airport and replaces the current scene with the loading
 * scene, whose overrides supply the viewer, the equipment and the decoration. load() runs the item
 * futures together with the request for the event's gifts, and transitScene() then hands the
 * finished params to ValentinePartyRoomTopScene.
 */
#include "scenes/valentine/room/ValentinePartyRoomTopLoadingScene.h"

#include "helper/party/LoadRetry.h"
#include "helper/valentine/ValentineUtil.h"
#include "scenes/valentine/room/ValentinePartyRoomTopScene.h"
#include "service/UserDataService.h"
#include "ui/GlobalTab.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

void TransitSceneUtil::transitValentinePartyRoomTop(bool fromAirport) {
  ValentineUtil::openWhenLoaded([fromAirport] {
    *ValentinePartyRoomTopScene::fromAirPort = fromAirport;
    replaceByLoading(make<ValentinePartyRoomTopLoadingScene>(), {}, Retries::Anew);
  });
}

Ref<UserData> ValentinePartyRoomTopLoadingScene::userData() const {
  return UserData::viewer();
}

Equipments ValentinePartyRoomTopLoadingScene::equipments() const {
  return ValentineUtil::partyRoomEquipments();
}

DecoLayout ValentinePartyRoomTopLoadingScene::decoLayout() const {
  return ValentineUtil::partyRoomDecoLayout();
}

AnyFuture ValentinePartyRoomTopLoadingScene::load() {
  LoadRetry::leaveAfterLastTry(*this, [this] { ignore = true; });
  std::vector<AnyFuture> futures = createItemFutures();
  futures.push_back(gifts_ = $userData().addV2018Items());
  return Futures::parallel(std::move(futures));
}

bool ValentinePartyRoomTopLoadingScene::retry() {
  // Until the gift request has completed, a retry is refused before anything is changed. After
  // that the airport mark is cleared and a new loading scene takes over.
  if (!gifts_.core()->isCompleted()) return false;  // they aren't asked for twice
  ignore = true;
  *ValentinePartyRoomTopScene::fromAirPort = false;
  return LoadRetry::again(make<ValentinePartyRoomTopLoadingScene>());
}

void ValentinePartyRoomTopLoadingScene::transitScene(const Ref<RoomParams>& params) {
  retryCount = 0;  // the way out gets tries of its own
  GlobalTab::instance().setEnable(true);
  Director::replaceScene(classOf<ValentinePartyRoomTopScene>(), params);
}
