#pragma once

#include "script/Command.h"

// The way through a script. When a condition doesn't hold, the next line follows.

/// In seconds of frames; -1 is until something wakes the script.
class WaitTimeCommand : public CommandWith<double> {
  using CommandWith::CommandWith;
  void run(double time) override;
};

class EndCommand : public CommandWith<> {
  using CommandWith::CommandWith;
  void run() override;
};

class GotoCommand : public CommandWith<Label> {
  using CommandWith::CommandWith;
  void run(Label label) override;
};

/// Jumps so many times in all its life.
class GotoRepeatCommand : public CommandWith<Label, int> {
  using CommandWith::CommandWith;
  void run(Label label, int count) override;
  int jumps_ = 0;
};

/// So many times in a hundred.
class IfRandCommand : public CommandWith<int, Label> {
  using CommandWith::CommandWith;
  void run(int rate, Label label) override;
};

/// From that version of the game on.
class IfVersionCommand : public CommandWith<int, Label> {
  using CommandWith::CommandWith;
  void run(int version, Label label) override;
};

/// In the player's own room.
class IfOwnerCommand : public CommandWith<Label> {
  using CommandWith::CommandWith;
  void run(Label label) override;
};

/// When all these items, divided by commas, are in use in the player's own room.
class IfEquipCommand : public CommandWith<QString, Label> {
  using CommandWith::CommandWith;
  void run(QString itemIds, Label label) override;
};

/// When that character keeps something on in the hot spring, or is nobody's creature.
class IfOnsenNotNude : public CommandWith<int, Label> {
  using CommandWith::CommandWith;
  void run(int charaId, Label label) override;
};
