/*
 * Shows the player's room while the creature is busy elsewhere, with NoCharaMenuMode as its one
 * mode. It goes home as soon as the record has no errand left.
 */
#include "scenes/home/away/NoCharaRoomScene.h"

#include "async/Futures.h"
#include "model/player/UserData.h"
#include "scenes/home/away/NoCharaMenuMode.h"
#include "scenes/room/CachedRoomContainer.h"
#include "scenes/room/Chara.h"
#include "scenes/room/DecoItemsZOrderManager.h"
#include "scenes/room/RoomParams.h"
#include "scenes/room/modes/ModeHolder.h"
#include "service/UserDataService.h"
#include "util/TransitSceneUtil.h"
#include "zel/display/LayoutConst.h"

NoCharaRoomScene::NoCharaRoomScene() = default;
NoCharaRoomScene::~NoCharaRoomScene() = default;

void NoCharaRoomScene::initialize() {
  RoomBaseScene::initialize();
  // With this kind of work the creature is still in the room, asleep, in the clothes that the room
  // was loaded with.
  if (UserData::viewer()->work.isKobitoWork()) {
    auto sleeper = make<Chara>(params()->clothes, false, params()->userData);
    sleeper->setName("chara");
    roomContainer()->addChara(sleeper, 249, 360 - LayoutConst::PC_HEADER_HEIGHT);
    sleeper->setAction("sleep_up");
  }
  auto follow = [this] {  // another device may have fetched it
    if (isActive() && !UserData::viewer()->errand()) TransitSceneUtil::transitHome();
  };
  // News that comes while another scene is in front does nothing, because follow() asks for
  // isActive(). Listening to sigSceneActive as well makes up for it on return.
  $userData().sigCatchUp.add(this, follow);
  sigSceneActive.add(this, follow);
  Futures::later().then(this, [this] { captureWings(); });
  if (auto container = roomContainer().as<CachedRoomContainer>()) {
    decoItemsZOrderManager = make<DecoItemsZOrderManager>(container, nullptr);
    decoItemsZOrderManager->initializeDynamicForeground();
    container->addDynamicForegroundContainer();
  }
}

void NoCharaRoomScene::finalize() {
  RoomBaseScene::finalize();
  // It is null in a room without a cached container.
  if (auto depth = std::exchange(decoItemsZOrderManager, nullptr)) depth->dispose();
}

Ref<RoomMode> NoCharaRoomScene::choiceFirstHomeMode() {
  return ModeHolder::get<NoCharaMenuMode>();
}
