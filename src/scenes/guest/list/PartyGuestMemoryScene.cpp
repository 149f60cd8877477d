/*
 * Offers two replays for one guest and wires each to a button. Both hand
 * GuestScripts::runFromMemoryScene to ReplayGuard, but the first visit plays a loaded script while
 * the room visit goes through real scenes.
 */
#include "scenes/guest/list/PartyGuestMemoryScene.h"

#include "helper/party/ReplayGuard.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/guest/GuestCharaRoomLoadingScene.h"
#include "scenes/guest/GuestCharaRoomScene.h"
#include "script/ScriptLoader.h"
#include "script/scripts/GuestScripts.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

class GuestMemoryView : public ViewOf<GuestMemoryView> {
 public:
  static constexpr auto File = "guest/memory.svg";
  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> btn1{this, "btn1"}, btn2{this, "btn2"}, btnClose{this, "btnClose"};
};

}  // namespace

void PartyGuestMemoryScene::initialize() {
  auto view = addChild(make<GuestMemoryView>());
  view->tfTitle->setText(guest_->guestInfo()->name + "の思い出");
  view->btn1->sigTouch.add(this, &PartyGuestMemoryScene::replayFirstVisit);
  view->btn2->sigTouch.add(this, &PartyGuestMemoryScene::visitRoom);
  view->btnClose->sigTouch.add(this, [] { Director::popScene(); });
}

void PartyGuestMemoryScene::replayFirstVisit() {
  ReplayGuard::playAtHome(
      GuestScripts::runFromMemoryScene,
      ScriptLoader::load(GuestScripts::getFirstVistScriptPath(*guest_), /*noCache=*/true));
}

void PartyGuestMemoryScene::visitRoom() {
  constexpr int VisitLevel = 3;
  // Levels below 3 get the alert and leave before the guard is begun, so no replay is left open.
  if (guest_->level < VisitLevel) {
    TamveloDialog::showAlert(
        "", "仲良しランクが3以上になっていなかったので、ゲストの部屋には行っていません。");
    return;
  }
  // The guard has to be begun before the transition. It is told both the loading scene and the
  // room, and its finish is passed along as the callback that ends the replay.
  ReplayGuard::begin(GuestScripts::runFromMemoryScene,
                     {&classOf<GuestCharaRoomLoadingScene>(), &classOf<GuestCharaRoomScene>()});
  TransitSceneUtil::transitGuestCharaRoomScene(guest_, false, ReplayGuard::finish);
}
