#pragma once

#include "model/player/UpdateValues.h"
#include "script/ScriptRuntime.h"

// What the player gets. It goes into the script's report, and nothing changes until the server has
// answered that. Where a first argument has no name, it means nothing.

/// A second amount of one kind takes the place of the first.
template <int UpdateValues::* Field>
class AmountCommand : public CommandWith<int, int> {
  using CommandWith::CommandWith;
  void run(int, int amount) override { (*runtime()->updateValues()).*Field = amount; }
};

using AddExpCommand = AmountCommand<&UpdateValues::exp>;
using AddHungryCommand = AmountCommand<&UpdateValues::hungry>;
using AddFatigueCommand = AmountCommand<&UpdateValues::fatigue>;
using AddCleanCommand = AmountCommand<&UpdateValues::clean>;
using GetTolmiCommand = AmountCommand<&UpdateValues::tolmi>;
using AddMileCommand = AmountCommand<&UpdateValues::mile>;
using SetPersonalityChangePointCommand = AmountCommand<&UpdateValues::personalityChangePoint>;

/// Items and flags add up.
class AddItemCommand : public CommandWith<int, int, int> {
  using CommandWith::CommandWith;
  void run(int, int itemId, int num) override;
};

class FlagOnCommand : public CommandWith<int, int> {
  using CommandWith::CommandWith;
  void run(int, int flag) override;
};

class SetPersonalityCommand : public CommandWith<int, int> {
  using CommandWith::CommandWith;
  void run(int, int number) override;
};

// These concern this device alone, and count at once.

class ClientFlagOnCommand : public CommandWith<int> {
  using CommandWith::CommandWith;
  void run(int flag) override;
};

class SetPomulStatusCommand : public CommandWith<int> {
  using CommandWith::CommandWith;
  void run(int mood) override;
};
