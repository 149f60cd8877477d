#pragma once

#include "script/Command.h"

// The game's own `ScriptPictures`. They outlast the script; with a life of 0, until they are
// removed.

class ShowSpriteCommand : public CommandWith<QString, int, int, double> {
  using CommandWith::CommandWith;
  void run(QString name, int x, int y, double life) override;
  void onConverted(Script& script) override;
};

/// In the room's units, with the script's y.
class ShowSpriteInRoomContainerCommand : public CommandWith<QString, int, int, double> {
  using CommandWith::CommandWith;
  void run(QString name, int x, int y, double life) override;
  void onConverted(Script& script) override;
};

/// Above every scene. It always goes when its life is over.
class ShowSpriteTopCommand : public CommandWith<QString, int, int, double> {
  using CommandWith::CommandWith;
  void run(QString name, int x, int y, double life) override;
  void onConverted(Script& script) override;
};

class RemoveSpriteCommand : public CommandWith<QString> {
  using CommandWith::CommandWith;
  void run(QString name) override;
};

class RemoveSpriteInRoomContainerCommand : public CommandWith<QString> {
  using CommandWith::CommandWith;
  void run(QString name) override;
};

/// "show_tutorial_finger_at_tab_shop" is all there is.
class ExecuteProcessCommand : public CommandWith<QString> {
  using CommandWith::CommandWith;
  void run(QString processId) override;
};

/// A picture of any class drops in, and the script waits until a tap has sent it away.
class ShowSpriteAndTouchWaitCommand : public Command {
 public:
  explicit ShowSpriteAndTouchWaitCommand(const ClassInfo& spriteClass) : class_(spriteClass) {}
  void execute() override;

 private:
  const ClassInfo& class_;
};
