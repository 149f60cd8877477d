/*
 * Browses the script folder with one list page per folder level. A tap on a folder fills the next
 * page and moves to it; a tap on a file loads the script, queues it in ReserveScripts and only
 * then goes to the home room.
 */
#include "scenes/development/scripts/ScriptChoiceScene.h"

#include "model/DebugConfig.h"
#include "platform/base/App.h"
#include "platform/files/AssetFolder.h"
#include "script/ReserveScripts.h"
#include "script/Script.h"
#include "script/ScriptLoader.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Director.h"

namespace {

void browseScriptsAnew() {
  Director::replaceScene(make<ScriptChoiceScene>());
}

}  // namespace

Future<Ref<Script>> ScriptChoiceScene::loadScript(const QString& url) {
  return BusyWait::during(ScriptLoader::load(url, true)).onError(app(), [](const Error& error) {
    TamveloDialog::showAlert("スクリプト読込エラー", error.toString());
  });
}

void ScriptChoiceScene::list(int level, const QString& folder) {
  Rows rows;
  for (const AssetFolder::Entry& entry : AssetFolder::list(folder)) {
    // A folder is entered by its label, which must end in a slash for the paths of the next level
    // to join up.
    rows.push_back({entry.label(), [=, this] {
                      entry.isFolder ? enter(folder + entry.label()) : play(folder + entry.name);
                    }});
  }
  Row frame = backRow();
  if (level > 0) {
    frame.open = [this, level] { goToPage(level - 1); };
  } else if (DebugConfig::isDevelopScriptMode) {
    // The top level has no page to go back to, so in this mode its frame row lists the folder anew
    // instead.
    frame = {"更新", browseScriptsAnew};
  }
  fill(level, framed(frame, rows));
}

void ScriptChoiceScene::enter(const QString& folder) {
  // Pages run from 0 to 4 with "script/" on 0, so there is no list for a fifth level below it.
  if (page() == DeepestLevel) return Toast::show("これより深いフォルダは開けません", 2);
  list(page() + 1, folder);
  goToPage(page() + 1);
}

void ScriptChoiceScene::play(const QString& file) {
  loadScript("app:/" + file).then(this, [](const Ref<Script>& script) {
    // Tied to the app, since the room takes this scene's place before the script ends.
    if (DebugConfig::isDevelopScriptMode)
      script->sigComplete.addOnce(app(), [] { browseScriptsAnew(); });
    ReserveScripts::push(script);
    TransitSceneUtil::transitMyRoomScene();
  });
}
