#pragma once

#include <QStringList>
#include <tuple>

#include "async/Future.h"
#include "script/Label.h"

class Chara;
class RoomContainerBase;
class Scene;
class Script;
class ScriptExecutable;
class ScriptRuntime;

/// One line of a script. Most act at once; one that has to wait shows something, sleeps, and wakes
/// the script again:
///
///     sleep();
///     TouchManager::sigUp.addOnce(this, &TapWaitCommand::wake);
///
/// What is registered in a command's name is dropped when its script ends, so a late answer never
/// reaches another script. What must happen even then needs another owner.
class Command : public Object {
 public:
  virtual void execute() = 0;

  /// Null unless its script is being played.
  ScriptRuntime* runtime() const { return runtime_; }
  /// In the script's text, from 1; 0 when it was made in code.
  int line = 0;

  /// It was read from a text: it tells the script what to load ahead, and what is wrong with it.
  virtual void onConverted(Script& /*script*/) {}
  /// Where it may jump.
  virtual QStringList labels() const { return {}; }

 protected:
  /// Its script has ended or was cut short, and has no runtime any more.
  virtual void onScriptEnd() {}

  /// The character that the script addresses at present, or null.
  Ref<Chara> target() const;
  Ref<Script> script() const;
  Ref<Scene> scene() const;
  ScriptExecutable& sceneAsScriptExecutable() const;
  Ref<RoomContainerBase> room() const;

  /// Ends a straight move of the target where it is.
  void removeMoveObjectActor() const;
  /// Scripts count y from a band above the room.
  static int toY(int y);

  /// The script stands still for so many seconds of frames, or until `wake`.
  void sleep(double seconds = -1) const;
  /// This command's wait is over, and it hears nothing more. A script that has skipped on to
  /// another command meanwhile isn't disturbed.
  void wake();
  /// However that ends.
  void sleepUntil(const AnyFuture& future);

  /// Something takes its time while the script goes on. "wait_loadscript" waits for it, and shows
  /// its error.
  void startStep(const AnyFuture& step, bool showIcon = true, bool ignoreError = false);

  /// A mistake of the script's author goes to the log, and the script goes on.
  void fault(const QString& what) const;

 private:
  friend class Entrance;
  friend class Script;

  ScriptRuntime* runtime_ = nullptr;
};

/// A command with these arguments, in the order in which its line gives them:
///
///     class SetXCommand : public CommandWith<int> {
///       using CommandWith::CommandWith;
///       void run(int x) override;
///     };
template <class... Args>
class CommandWith : public Command {
 public:
  using Arguments = std::tuple<Args...>;

  explicit CommandWith(Args... values) : arguments_(std::move(values)...) {}

  void execute() final {
    std::apply([this](const Args&... values) { run(values...); }, arguments_);
  }
  QStringList labels() const override {
    if constexpr ((std::is_same_v<Args, Label> || ...)) return {std::get<Label>(arguments_).name};
    return {};
  }

 protected:
  virtual void run(Args... values) = 0;

  template <size_t Index>
  auto& argument() {
    return std::get<Index>(arguments_);
  }
  template <size_t Index>
  const auto& argument() const {
    return std::get<Index>(arguments_);
  }

 private:
  Arguments arguments_;
};
