#include "scenes/party/room/PartyRoomScene.h"

#include "async/Futures.h"
#include "zel/ui/component/TmButton.h"

// To come.
class EventLevelView : public Container {};
class GotItemComponent : public Container {};
PartyRoomScene::PartyRoomScene() = default;
PartyRoomScene::~PartyRoomScene() = default;
Equipments PartyRoomScene::equipments() const {
  return {};
}
Future<Ref<Loader>> PartyRoomScene::loadPartyNameLogo() {
  return Futures::success(partyNameLogo);
}
Future<> PartyRoomScene::loadFriendAndMyChara(const std::vector<Ref<ItemInfoClothes>>&,
                                              const Ref<ItemInfoClothes>&) {
  return Futures::success();
}
Future<> PartyRoomScene::loadGuests() {
  return Futures::success();
}
void PartyRoomScene::addFriendChara() {}
void PartyRoomScene::createAndAddGuestChara(bool, bool) {}
void PartyRoomScene::hideCloseButton() {}
void PartyRoomScene::initialize() {}
void PartyRoomScene::finalize() {}
void PartyRoomScene::createAndAddChara() {}
Ref<RoomMode> PartyRoomScene::choiceFirstHomeMode() {
  return nullptr;
}
void PartyRoomScene::onActive(const ClassInfo*) {}
