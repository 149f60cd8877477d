/*
 * Puts the open screens aside for a replay and brings them back when it ends. `begin` stashes them
 * and watches each change of scene; `finish` restores them, while `abandon` drops them once the
 * player has gone elsewhere. Both go through `stop`, which acts once per replay. The guard in
 * `running` is shared, so a new replay first abandons the old one.
 */
#include "helper/party/ReplayGuard.h"

#include "async/Futures.h"
#include "scenes/home/MyRoomLoadingScene.h"
#include "scenes/home/MyRoomScene.h"
#include "script/ReserveScripts.h"
#include "script/Script.h"
#include "ui/toast/Toast.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Director.h"

namespace {

Ref<Scene> lowestScene() {
  return Director::numStackScenes() > 0 ? Director::stackScenes().front()
                                        : Director::runningScene();
}

}  // namespace

Ref<ReplayGuard>& ReplayGuard::running() {
  static auto* guard = new PerProgram<Ref<ReplayGuard>>;
  return *guard;
}

bool ReplayGuard::isRunning() {
  return bool(running());
}

void ReplayGuard::begin(bool& runFromMemoryScene, Screens screens) {
  abandon();
  auto guard = running() = make<ReplayGuard>(runFromMemoryScene, std::move(screens));
  // Must be read before the stash takes the screens away.
  guard->origin_ = lowestScene();
  runFromMemoryScene = true;
  Director::stashScenes();
  Director::sigReplaceScene.add(guard.get(), &ReplayGuard::onSceneChanged);
}

void ReplayGuard::playAtHome(bool& runFromMemoryScene, const Future<Ref<Script>>& talk) {
  constexpr double Patience = 15;
  begin(runFromMemoryScene, {&classOf<MyRoomLoadingScene>(), &classOf<MyRoomScene>()});
  BusyWait::during(talk.within(Patience)).then(running().get(), &ReplayGuard::enterHome, [] {
    Toast::show("スクリプトの読み込みに失敗しました", 2);
    abandon();
  });
}

void ReplayGuard::enterHome(const Ref<Script>& talk) {
  talk_ = talk;
  // A talk also ends when its room does. A turn later it shows whether the player has left.
  talk->sigComplete.addOnce(this, [this] { Futures::later().then(this, [] { finish(); }); });
  ReserveScripts::push(talk);
  TransitSceneUtil::transitMyRoomScene();
}

void ReplayGuard::onSceneChanged() {
  Ref<Scene> lowest = lowestScene();
  auto isIt = [&](const ClassInfo* screen) { return screen->isInstance(lowest); };
  // Still being on the first screen is fine, as the replay may not have left it yet.
  if (lowest.get() != origin_.get() && std::ranges::none_of(screens_, isIt)) abandon();
}

bool ReplayGuard::stop() {
  // Emptied first, so that a call arriving during the cleanup finds nothing to stop; the local
  // reference keeps the guard alive until the end.
  Ref<ReplayGuard> guard = std::exchange(running(), nullptr);
  if (!guard) return false;
  guard->flag_ = false;
  if (guard->talk_) ReserveScripts::withdraw(guard->talk_);
  guard->dispose();
  return true;
}

void ReplayGuard::finish() {
  if (stop()) Director::applyStashedScenes();
}

void ReplayGuard::abandon() {
  if (stop()) Director::dropStashedScenes();
}
