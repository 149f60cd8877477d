#pragma once

#include "script/commands/TargetCommand.h"

// Where a character goes. An absolute y is the script's, 35 more than the room's.

// Walks and runs. Each ends a straight move.

class WalkYokoCommand : public TargetCommand<int> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, int x) override;
};

class WalkTateCommand : public TargetCommand<int> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, int y) override;
};

class RunYokoCommand : public TargetCommand<int> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, int x) override;
};

class RunTateCommand : public TargetCommand<int> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, int y) override;
};

class WalkRightSideCommand : public TargetCommand<> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara) override;
};

class WalkLeftSideCommand : public TargetCommand<> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara) override;
};

/// Until the target no longer walks or runs, for whatever reason.
class WaitMoveCommand : public TargetCommand<> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara) override;
};

class SetActionAfterCompleteMove : public TargetCommand<QString> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, QString action) override;
};

class ChangeWalkSpeedCommand : public TargetCommand<double> {
 public:
  using TargetCommand::TargetCommand;
  double& ratio() { return argument<0>(); }

 private:
  void act(Chara& chara, double ratio) override;
};

// Straight moves, which are no walks.

class MovePointCommand : public TargetCommand<int, int, double, double> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, int px, int py, double vx, double vy) override;
};

/// By three times the amounts.
class MoveTimeCommand : public TargetCommand<double, double, double> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, double vx, double vy, double time) override;
};

/// Puts the creature on its place at a party. One that comes from work runs there.
class SetPomulPartyPosCommand : public CommandWith<int, int, int, int, double, QString> {
  using CommandWith::CommandWith;
  void run(int goalX, int goalY, int startX, int startY, double time, QString action) override;
};

// At once.

class SetXCommand : public TargetCommand<int> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, int x) override;
};

class SetYCommand : public TargetCommand<int> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, int y) override;
};

class AddXCommand : public TargetCommand<int> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, int x) override;
};

class AddYCommand : public TargetCommand<int> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, int y) override;
};

class SetRightSideCommand : public TargetCommand<> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara) override;
};
