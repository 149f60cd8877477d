#pragma once

#include "async/Future.h"
#include "scenes/development/DevelopmentListScene.h"

class Script;

/// Browses the package's folder "script/", and plays the chosen file in the home room. With
/// `DebugConfig::isDevelopScriptMode` the game begins here, and comes back after each script.
class ScriptChoiceScene : public DevelopmentListScene {
 public:
  ScriptChoiceScene()
      : DevelopmentListScene(MainArea, {"list0", "list1", "list2", "list3", "list4"}) {}

  /// Anew and under the busy screen; a failure is shown.
  static Future<Ref<Script>> loadScript(const QString& url);

 protected:
  void fillLists() override { list(0, "script/"); }

 private:
  static constexpr int DeepestLevel = 4;

  void list(int level, const QString& folder);
  void enter(const QString& folder);
  void play(const QString& file);
};
