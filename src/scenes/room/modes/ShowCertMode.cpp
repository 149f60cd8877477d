/*
 * Holds the room still while the certificates are shown, then loads the granted scripts side by
 * side and stacks them. The mode ends once all loads have settled, well or badly. Leaving sooner
 * drops the callbacks, so late scripts aren't stacked.
 */
#include "scenes/room/modes/ShowCertMode.h"

#include "async/Futures.h"
#include "model/ClientConfig.h"
#include "model/ContentPath.h"
#include "model/player/UserData.h"
#include "scenes/home/MyRoomScene.h"
#include "script/ScriptLoader.h"
#include "script/ScriptRuntime.h"
#include "task/ShowCertsTask.h"
#include "ui/toast/Toast.h"

void ShowCertMode::enterMode() {
  Ref<RoomContainerBase> container = room()->roomContainer();
  // Remembers whether this mode did the pausing, so that exitMode doesn't start an animation that
  // was paused before or is switched off.
  pausedAnimation_ = !container->isPauseAnime &&
                     ClientConfig::instance().animation != ClientConfig::ANIMATION_ALLWAYS_OFF;
  if (pausedAnimation_) container->pauseAnimation();
  charaRoom()->pauseCreature();
  make<ShowCertsTask>()->start().then(this, &ShowCertMode::loadCertScripts);
}

void ShowCertMode::exitMode() {
  dropCallbacks();
  loadingIcon_.set(false);
  if (std::exchange(pausedAnimation_, false)) room()->roomContainer()->resumeAnimation();
}

void ShowCertMode::loadCertScripts() {
  std::vector<AnyFuture> loads;
  if (room().as<MyRoomScene>()) {
    for (const QString& name : UserData::viewer()->scripts) loads.push_back(stackCertScript(name));
  }
  loadingIcon_.set(!loads.empty());
  Futures::parallel(loads).then(this, [this] { room()->exitCurrentMode(); });
}

/// Never fails.
Future<> ShowCertMode::stackCertScript(const QString& name) {
  auto tell = [name] { Toast::show("load error '/script/cert/" + name + ".tlk'", 5); };
  QString path = contentPath("/script/cert/", name, ".tlk");
  if (path.isEmpty()) return Futures::success().then(this, tell);
  auto isThat = [&](const Ref<Script>& script) { return script->path == path; };
  // A script that is still stacked from before isn't loaded again.
  if (std::ranges::any_of(charaRoom()->stackScript(), isThat)) return Futures::success();
  constexpr double Patience = 20;  // the room stands still meanwhile
  // After 20 seconds a load counts as failed. The recover step turns a failure into a toast and a
  // success, or one bad script would fail the whole group.
  return ScriptLoader::load(path)
      .within(Patience)
      .chain(this,
             [this, name](const Ref<Script>& script) {
               script->completeCertScriptName = name;
               charaRoom()->stackScript().push_back(script);
             })
      .recover(this, tell);
}
