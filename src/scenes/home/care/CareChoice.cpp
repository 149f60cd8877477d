/*
 * Turns a choice of care into the script that the caller then runs. Food and baths first ask
 * whether the creature can take them; if not, the answer is a script in which it declines. Scripts
 * are either built on the spot, as an immediate success, or loaded from a file with a limit on the
 * wait. Friend points give no script here, just the player's yes or no.
 */
#include "scenes/home/care/CareChoice.h"

#include "async/Futures.h"
#include "model/ContentPath.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "scenes/home/MyRoomScene.h"
#include "script/ScriptLoader.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/SystemScripts.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/waiting/HandleFutureUtil.h"
#include "util/waiting/LoadingIcon.h"

namespace {

constexpr int FirstSpecialFoodId = 4;
constexpr int RecoveryFriendPoints = 200;

CareChoice::Answer loadCareScript(const QString& path) {
  constexpr double Patience = 20;  // no button works meanwhile
  auto script = ScriptLoader::load(path).within(Patience);
  // The icon is shown here for the script itself, so the handler below is told not to show one of
  // its own.
  LoadingIcon::showDuring(script);
  return HandleFutureUtil::syncNoTimeout(script, /*showLoadingIcon=*/false);
}

}  // namespace

CareChoice::Answer CareChoice::feed(const Ref<ItemInfoFood>& food, MyRoomScene* home) {
  if (!$userData().isEnableEat(food)) return loadCareScript("app:/script/talk/status/manpuku.tlk");
  // Foods 1 to 3 share a script that is built here; from 4 on each names its own file.
  if (food->id < FirstSpecialFoodId) {
    return Futures::success(SystemScripts::createEatScript(food, home));
  }
  // The loaded script isn't given the food, so it is left in the runtime, and has to be there
  // before the script runs.
  home->scriptRuntime->data = food;
  return loadCareScript(contentPath("/script/eat/", food->script, ".tlk"));
}

CareChoice::Answer CareChoice::bathe(const Ref<ItemInfoBath>& bath, MyRoomScene* home) {
  if (!$userData().isEnableBath(bath)) return loadCareScript("app:/script/talk/status/no_bath.tlk");
  return Futures::success(SystemScripts::createBathScript(bath, home));
}

Ref<Script> CareChoice::useFushigi(const Ref<ItemInfoFushigi>& fushigi, MyRoomScene* home) {
  if (SystemScripts::hasFushigiScript(*fushigi)) {
    return SystemScripts::createFushigiScript(fushigi, home);
  }
  TamveloDialog::showAlert("使用できません", fushigi->name + "は、ここでは使うことができません。");
  return nullptr;
}

Future<bool> CareChoice::confirmFriendPoints() {
  const UserData& player = *UserData::viewer();
  // Exactly 200 is enough; 199 brings the alert. The texts below spell the number out and have to
  // change with the constant.
  if (player.friendPoint >= RecoveryFriendPoints) {
    // Who isn't tired may still want it, since a challenge asks for it.
    return TamveloDialog::showQuestionOfScene(
        "友情Ptでつかれ回復",
        player.fatigue > 0 ? "友情Ptを200消費して、つかれを50回復しますか？"
                           : "つかれがたまっていません。それでも、友情Ptを200消費しますか？");
  }
  // The alert has just one outcome, so closing it answers false. It is tied to the app, not to a
  // scene, so the answer doesn't hang on the window that asked.
  Completer<bool> answer;
  TamveloDialog::showAlert("友情Ptがたりません", "つかれを回復するには、友情Ptが200必要です。")
      .then(app(), [answer] { answer.complete(false); });
  return answer.future();
}
