#pragma once

#include "scenes/common/LoadingBaseScene.h"

class Script;
class Sound;

/// Loads a script and the room that it plays in, above the screen that has asked for it. When that
/// fails or takes too long, the player is told and is back on that screen.
class RunScriptLoadingScene : public LoadingBaseScene {
 public:
  /// All but the script are plain names. Without clothes or music they are the player's.
  struct Request {
    QString scriptUrl, wallAndFloor, table, obj, clothes, bgm;
  };

  explicit RunScriptLoadingScene(Request request);
  ~RunScriptLoadingScene() override;

 protected:
  AnyFuture load() override;
  void onCompleteLoad() override;
  void handlePararellError(const std::vector<Ref<ParallelResult>>& results) override;
  void handleError(const Error& error) override;

 private:
  void giveUpWith(const QString& title, const QString& message);

  Request request_;
  Ref<Loader> wallAndFloor_, table_, obj_, clothes_;
  Ref<Sound> music_;
  Ref<Script> script_;
  bool hasGivenUp_ = false;
};
