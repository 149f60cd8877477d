#include "scenes/room/modes/ScriptMode.h"

#include <QUrl>

#include "model/DebugConfig.h"
#include "platform/net/Servers.h"
#include "platform/time/Clock.h"
#include "scenes/room/CharaRoomScene.h"
#include "script/ScriptHelper.h"
#include "script/ScriptRuntime.h"
#include "service/DebugService.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

/// Authors who try their talks against a server of their own never run out of talk points.
bool refillsTalkPoints() {
  if (!DebugConfig::isDevelopment) return false;
  QString host = QUrl(Servers::platform()).host();
  return host == "localhost" || host == "127.0.0.1";
}

}  // namespace

void ScriptMode::enterMode() {
  charaRoom()->scrollBack();
  ScriptHelper::disableUi();
  playNext();
}

void ScriptMode::exitMode() {
  dropCallbacks();
  loadingIcon_.set(false);
  ScriptHelper::enableUi();
  TouchManager::setEnableTouchArea(true);
}

void ScriptMode::playNext() {
  if (charaRoom()->stackScript().empty() || !refillsTalkPoints()) return startFirst();
  $debug().setTalkPoint().then(this, &ScriptMode::startFirst, &ScriptMode::startFirst);
}

// A script stays stacked while it loads, so that it isn't lost when the mode is cut short.
void ScriptMode::startFirst() {
  Ref<CharaRoomScene> scene = charaRoom();
  auto& stack = scene->stackScript();
  if (stack.empty()) return scene->exitCurrentMode();
  Ref<Script> script = stack.front();
  loadingIcon_.set(!script->isReady && !script->loadingError);
  if (loadingIcon_.isOn()) {
    Clock::after(this, 0.1, &ScriptMode::startFirst);
    return;
  }
  stack.erase(stack.begin());
  if (!script->isReady) {
    scene->failedLoadingScriptPaths.append(script->path);
    return playNext();
  }
  scene->scriptRuntime->run(script);
  // Only now, or it would hear of the end of the script that `run` has cut short.
  scene->scriptRuntime->sigComplete.addOnce(this, &ScriptMode::playNext);
}
