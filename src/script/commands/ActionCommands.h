#pragma once

#include "script/commands/TargetCommand.h"

// What a character does and how it looks, where it stands.

class SetTargetCommand : public CommandWith<int> {
  using CommandWith::CommandWith;
  void run(int id) override;
};

class ActionCommand : public TargetCommand<QString> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, QString pose) override;
};

/// For the end of an action that has one, else for so many of its rounds.
class WaitActionCommand : public CommandWith<int> {
  using CommandWith::CommandWith;
  void run(int count) override;
  void watch(int count);
};

class AnimeStopCommand : public TargetCommand<> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara) override;
};

/// It holds until the next change of y, unless `NoAutoScaleCommand` came first.
class SetScaleCommand : public TargetCommand<double> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, double value) override;
};

class NoAutoScaleCommand : public TargetCommand<> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara) override;
};

class OffsetCharaNameCommand : public TargetCommand<double, double> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara, double x, double y) override;
};

class ViewEmotionCommand : public TargetCommand<int> {
 public:
  using TargetCommand::TargetCommand;
  int offsetY = 0;

 private:
  void act(Chara& chara, int id) override;
};

class DelEmotionCommand : public TargetCommand<> {
  using TargetCommand::TargetCommand;
  void act(Chara& chara) override;
};
