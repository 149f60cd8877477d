/*
 * Loads what a guest's room needs, then replaces itself by that room. load runs the item futures
 * side by side with the invitation script, if one is wanted; getScripts passes on the scripts that
 * arrived, and transitScene hands over the guest, the callback and the stroking-round flag. A
 * retry builds a new scene from the same three arguments, so nothing half loaded is carried along.
 */
#include "scenes/guest/GuestCharaRoomLoadingScene.h"

#include "async/Futures.h"
#include "helper/party/GuestHelper.h"
#include "helper/party/LoadRetry.h"
#include "helper/player/OwnerDataLocator.h"
#include "model/player/UserData.h"
#include "scenes/guest/GuestCharaRoomScene.h"
#include "script/ScriptLoader.h"
#include "script/scripts/GuestScripts.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/GlobalTab.h"
#include "ui/toast/Toast.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

void TransitSceneUtil::transitGuestCharaRoomScene(const Ref<Guest>& guest, bool fromNadeMawari,
                                                  ReturnCallback returnCallback) {
  replaceByLoading(
      make<GuestCharaRoomLoadingScene>(guest, fromNadeMawari, std::move(returnCallback)), {},
      Retries::Anew);
}

GuestCharaRoomLoadingScene::GuestCharaRoomLoadingScene(Ref<Guest> guest, bool fromNadeMawari,
                                                       std::function<void()> returnCallback)
    : guest_(std::move(guest)),
      fromNadeMawari_(fromNadeMawari),
      returnCallback_(std::move(returnCallback)) {}

GuestCharaRoomLoadingScene::~GuestCharaRoomLoadingScene() = default;

Ref<UserData> GuestCharaRoomLoadingScene::userData() const {
  // There is no player behind this room: clothes and decorations come from the guest's own record,
  // through the overrides in the header.
  return nullptr;
}

Ref<Loader> GuestCharaRoomLoadingScene::createCharaLoader() {
  return GuestHelper::createGuestLoader(*guest_->guestInfo());
}

AnyFuture GuestCharaRoomLoadingScene::load() {
  LoadRetry::leaveAfterLastTry(*this, [this] { ignore = true; });
  std::vector<AnyFuture> futures = createItemFutures();
  // A return callback means a memory, where the invitation plays even if it is no longer among the
  // guest's talks.
  if (returnCallback_ || guest_->hasTalk(Guest::TALK_ID_ROOM_INVITE)) {
    futures.push_back(loadInvitation());
  }
  return Futures::parallel(std::move(futures));
}

AnyFuture GuestCharaRoomLoadingScene::loadInvitation() {
  QString path = GuestScripts::getRoomInviteScriptPath(*guest_);
  // A failed invitation ends in a toast and not in a failed load: invitation_ stays null,
  // getScripts leaves it out, and the room opens without it.
  return ScriptLoader::load(path)
      .chain(this, [this](const Ref<Script>& script) { invitation_ = script; })
      .recover(this, [path] { Toast::show("load error '" + path + "'", 5); });
}

std::vector<Ref<Script>> GuestCharaRoomLoadingScene::getScripts() {
  // The exchange empties debugScript, so it is handed out once, ahead of the invitation.
  std::vector<Ref<Script>> scripts{std::exchange(GuestHelper::debugScript, nullptr), invitation_};
  std::erase_if(scripts, [](const Ref<Script>& script) { return !script; });
  return scripts;
}

void GuestCharaRoomLoadingScene::transitScene(const Ref<RoomParams>& params) {
  params->fromNadeMawari = fromNadeMawari_;
  OwnerDataLocator::set(nullptr);
  GlobalTab::instance().setEnable(true);
  Director::replaceScene(make<GuestCharaRoomScene>(guest_, returnCallback_), params);
}

bool GuestCharaRoomLoadingScene::retry() {
  ignore = true;
  return LoadRetry::again(
      make<GuestCharaRoomLoadingScene>(guest_, fromNadeMawari_, returnCallback_));
}
