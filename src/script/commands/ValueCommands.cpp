/*
 * Collects what the player gets in the runtime's report, which is sent by another command. The
 * flags and the mood of the device are set here directly instead.
 */
#include "script/commands/ValueCommands.h"

#include "model/Master.h"
#include "model/player/ClientStatus.h"
#include "script/PomulFeeling.h"

void AddItemCommand::run(int, int itemId, int num) {
  runtime()->updateValues()->addItem(itemId, num);
}

void FlagOnCommand::run(int, int flag) {
  runtime()->updateValues()->setFlag(flag);
}

void SetPersonalityCommand::run(int, int number) {
  QString name = PersonalityIds::getName(number);
  if (name.isEmpty()) return fault("there is no personality " + QString::number(number));
  runtime()->updateValues()->personalityInfo = Master::getPersonalityInfoByName(name);
}

void ClientFlagOnCommand::run(int flag) {
  ClientStatus& status = ClientStatus::instance();
  status.setFlag(flag);
  // Reading the flag back shows whether the device took it; if not, nothing is saved.
  if (!status.getFlag(flag)) return fault("the device has no flag " + QString::number(flag));
  status.save();
}

void SetPomulStatusCommand::run(int mood) {
  *PomulFeeling::current = mood;
}
