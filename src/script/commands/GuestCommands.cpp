/*
 * Lets scripts show guests, report talks with them and present what a party brought. Two kinds of
 * guest are kept apart: GuestInfo, whose talks go to the party service, and V2018GuestInfo of the
 * valentine scenes. The reports share report(), which handles a missing guest and a failed call
 * alike with a toast. Where a command checks runFromMemoryScene, it leaves out the report or
 * result, or takes the guest from elsewhere. The changes in ValentineScripts are shared:
 * ShowCurrentGuestCommand reads them and ReflectValentineCommand clears them, so the window has to
 * come first.
 */
#include "script/commands/GuestCommands.h"

#include "helper/party/GuestHelper.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "scenes/room/RoomContainerBase.h"
#include "scenes/valentine/guests/ValentineGuestResult.h"
#include "scenes/valentine/level/ShowAddValentineExpTask.h"
#include "script/Script.h"
#include "script/commands/Entrance.h"
#include "script/scripts/GuestScripts.h"
#include "script/scripts/ValentineScripts.h"
#include "service/PartyService.h"
#include "ui/toast/Toast.h"

void AddCurrentGuestCommand::run(int id, int x, int y) {
  Ref<GuestInfo> guest = script()->currentGuestInfo();
  // Only a script that has a guest of its own can use this line; the one being talked to isn't
  // asked for.
  if (!guest) return fault("this script is about no guest");
  auto place = [=, this](const Ref<Chara>& chara) { room()->addAdditionalChara(chara, x, toY(y)); };
  Entrance(*this, id, place)
      .of(GuestHelper::createGuestLoader(*guest), "ゲストリソースの取得に失敗しました。");
}

// The guest is looked up when the line runs, apart from the one that the script itself may be
// about.
Ref<GuestInfo> GuestTalkCommand::talkedTo() {
  Ref<Guest> guest = GuestHelper::currentGuest();
  return guest ? guest->guestInfo() : nullptr;
}

void GuestTalkCommand::report(const Ref<GuestInfo>& guest,
                              const std::function<AnyFuture(int)>& call) {
  // Without a guest nothing is called and the script doesn't wait.
  if (!guest) return Toast::show("ゲストが見つかりません", 4);
  AnyFuture step = call(guest->id);
  startStep(step, /*showIcon=*/true, /*ignoreError=*/true);
  // The error is ignored in the step and told here instead. The toast hangs on the app and not on
  // this command, so it doesn't need the script to be still there.
  step.onError(app(), [] { Toast::show("会話完了に失敗しました", 4); });
}

void CompleteFirstVistTalkCommand::run() {
  if (GuestScripts::runFromMemoryScene) return;
  report(script()->currentGuestInfo(), [](int id) { return $party().completeFirstVisitTalk(id); });
}

void CompleteRoomInviteTalkCommand::run() {
  if (GuestScripts::runFromMemoryScene) return;
  report(script()->currentGuestInfo(), [](int id) { return $party().completeInviteRoomTalk(id); });
}

void CompleteLevelupTalkCommand::run() {
  // A level that is missing or no number is sent as 0.
  Value given = Value(script()->data)["level"];
  int level = given.isNumber() ? given.toInt() : 0;
  report(talkedTo(), [level](int id) { return $party().completeLevelUpTalk(id, level); });
}

void CompleteWishStartCommand::run() {
  report(talkedTo(), [](int id) { return $party().completeWishScript(id); });
}

void GuestPresentCommand::run() {
  report(talkedTo(), [](int) { return Futures::delayed(10); });
}

void AddGuestCharaCommand::run(int id, int x, int y) {
  // The clip is taken as it is, without Entrance, so this command never makes the script wait.
  Ref<Loader> clip = ValentineUtil::getGuestCharaLoader();
  Ref<V2018GuestInfo> guest = ValentineUtil::currentGuest();
  if (!clip || !guest) return fault("no guest has come to a party");
  auto chara = make<Chara>(clip, true);
  chara->id = id;
  chara->addCharaName(guest->name);
  room()->addAdditionalChara(chara, x, toY(y));
}

void IfGuest::run(int guestId, Label label) {
  // In the memory scene the guest is the one chosen there. Otherwise it is the one in the player's
  // travel data.
  Ref<V2018GuestInfo> guest = ValentineScripts::runFromMemoryScene
                                  ? ValentineUtil::currentGuest()
                                  : UserData::viewer()->travel.v2018GuestInfo();
  if (guest && guest->id == guestId) script()->go(label);
}

void IfFindValentineCommand::onConverted(Script& script) {
  // Set at conversion, so it is known of the script even if this line is never reached.
  script.containsIfValentineCommand = true;
}

void IfFindValentineCommand::run(Label label) {
  Ref<GuestInfo> guest = script()->currentGuestInfo();
  if (!guest || !$v2018().master()) return;
  const auto& guests = $v2018().master()->guests;
  // The two kinds of guest are matched by name, as this one comes from the party and the list from
  // the valentine master. The jump also needs a guest count above 0 there.
  auto same = std::ranges::find(guests, guest->name, [](const auto& one) { return one->name; });
  if (same != guests.end() && ValentineUtil::getGuestCount(**same) > 0) script()->go(label);
}

void ShowCurrentGuestCommand::run() {
  if (ValentineScripts::runFromMemoryScene) return;
  Ref<V2018TravelResult> result = $v2018().data() ? $v2018().data()->lastTravelResult : nullptr;
  if (!result) return fault("there was no party");
  const Ref<ChangeValues>& changes = ValentineScripts::changeValues();
  // Without changes the window still opens, with 0 experience gained.
  auto window = ValentineGuestResult::createFromResult(result, changes ? changes->v2018Exp.add : 0);
  Director::runningScene()->addChild(window);
  sleep();
  // The button does two things: it wakes the script, and it closes the window. The closing belongs
  // to the window itself and so doesn't depend on this command.
  window->btnOk->sigTouch.addOnce(this, &ShowCurrentGuestCommand::wake);
  // The handler holds a plain pointer, since a Ref to the window in its own button's signal would
  // keep the window alive.
  window->btnOk->sigTouch.addOnce(window.get(), [window = window.get()] {
    window->removeFromParent();
    window->dispose();
  });
}

void ReflectValentineCommand::run() {
  const Ref<ChangeValues>& changes = ValentineScripts::changeValues();
  // Cleared changes end up here too, so a second such line shows nothing.
  if (ValentineScripts::runFromMemoryScene || !changes) return;
  auto shown = make<ShowAddValentineExpTask>(Director::runningScene(), changes)->start();
  // The changes are dropped only when the task is done, as it works with them until then. Bound to
  // the app, this happens even if the script has ended meanwhile, and the same gain isn't shown
  // twice.
  shown.then(app(), [] { ValentineScripts::changeValues() = nullptr; });
  sleepUntil(shown);
}
