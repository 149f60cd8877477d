/*
 * Gives tests a home room whose idle mode does nothing. `Loading` takes the viewer's data and the
 * given scripts, then puts a `ScriptedRoom` in its place and hands the parameters on. There the
 * inherited choice falls on what waits or on `Resting`, and `rests` tells when it is the latter.
 */
#pragma once

#include "model/player/UserData.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/room/RoomLoadingBaseScene.h"
#include "scenes/room/modes/ModeHolder.h"
#include "script/Script.h"
#include "zel/core/Director.h"

/// The player's room with its scripts and modes, but without a menu: when nothing waits, it rests.
class ScriptedRoom : public MyRoomScene {
 public:
  // Entering clears the mark just as resuming does, so a pause from an earlier stay isn't carried
  // into the next.
  struct Resting : Object, RoomMode {
    bool isPaused = false;

    void enterMode() override { isPaused = false; }
    void exitMode() override {}
    void pause() override { isPaused = true; }
    void resume() override { isPaused = false; }
    bool enableChangeQueuedMode() const override { return true; }
  };

  /// The way there, with the scripts that play on arriving.
  class Loading : public RoomLoadingBaseScene {
   public:
    explicit Loading(std::vector<Ref<Script>> scripts = {}) : scripts_(std::move(scripts)) {}

   private:
    Ref<UserData> userData() const override { return UserData::viewer(); }
    std::vector<Ref<Script>> getScripts() override { return scripts_; }
    void transitScene(const Ref<RoomParams>& params) override {
      Director::replaceSceneWithoutClearStack(make<ScriptedRoom>(), params);
    }
    bool retry() override { return false; }

    std::vector<Ref<Script>> scripts_;
  };

  bool rests() const { return bool(currentMode().as<Resting>()); }

 private:
  // Passes over the base's own first mode and goes straight to the choice between what waits and
  // rest.
  Ref<RoomMode> choiceFirstHomeMode() override { return choiceWaitingOrIdleMode(); }
  Ref<RoomMode> idleMode() override { return ModeHolder::get<Resting>(); }
};
