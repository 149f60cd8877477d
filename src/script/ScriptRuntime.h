#pragma once

#include "script/Script.h"
#include "script/TalkHelper.h"
#include "script/TargetSelector.h"
#include "zel/core/InvisibleActor.h"

class ChangeValues;
class MoveObjectActor;
class UpdateValues;

/// Plays one script at a time in its scene: in each frame one command after the other, until one
/// of them has to wait.
///
///     scriptRuntime = make<ScriptRuntime>(this);    // in a `ScriptExecutable`'s initialize
///     addActor(scriptRuntime);
///     scriptRuntime->run(script);
///     scriptRuntime->sigComplete.addOnce(this, &Room::playNext);   // after `run`
///
/// A script ends as soon as its last command has begun, even when that one would wait.
class ScriptRuntime : public InvisibleActor {
 public:
  /// A script that jumps round without ever waiting goes on in the next frame after so many.
  static constexpr int MAX_COMMANDS_A_FRAME = 10000;

  explicit ScriptRuntime(ScriptExecutable* host);
  ~ScriptRuntime() override;

  /// The one that was made last, until it's disposed of. Commands never ask: they know their own.
  static ScriptRuntime* current() { return current_; }

  /// From the next step on. A script that still plays is ended inside this call, with both signals.
  void run(const Ref<Script>& script);
  /// Cuts the script short. A talk window stays, and so do other characters but at home.
  void end();
  void pause();
  void resume();
  /// For a skip button: `go("complete")`, then `wakeup()`.
  void go(const Label& label);

  bool isRunning() const { return isRunning_; }
  const Ref<Script>& currentScript() const { return currentScript_; }

  Signal<> sigComplete;     // at every `end`
  Signal<> sigInterrupted;  // `run` is about to end a script

  const Ref<TargetSelector> targetSelector;
  const Ref<TalkHelper> talkHelper;
  /// From the scene to the commands, such as the food that is eaten.
  Value data;

  /// Finalises the script, and tells nobody else.
  void dispose() override;

  // What follows is for commands.

  /// No more commands in this frame, nor for so many seconds or until `wakeup`.
  void sleep(double seconds = -1);
  /// The present command is executed again in the next frame.
  void nextFrame();
  /// It is the last one that was executed.
  bool standsAt(const Command& command) const { return executed_ == &command; }

  // The one step that takes its time while the script goes on.
  bool waitForFuture = false;
  std::optional<Error> futureError;
  Ref<ChangeValues> changeValues;  // the server's answer
  /// What this run will report to the server. Sending doesn't empty it.
  const Ref<UpdateValues>& updateValues();

  /// A straight move to be started; it lasts no longer than the script.
  Ref<MoveObjectActor> addMoveObjectActor();
  /// Ends the straight moves of that character where they are, or all.
  void removeMoveObjectActor(const Chara* chara = nullptr);

 protected:
  void setUp() override;

 private:
  void updateExecute();
  void tidyUp();

  static inline PerProgram<ScriptRuntime*> current_ = nullptr;
  Ref<Script> currentScript_;
  Ref<Command> executed_;
  Ref<UpdateValues> updateValues_;
  std::vector<Ref<MoveObjectActor>> moves_;
  bool isRunning_ = false;
  bool breakLoop_ = false;
};
