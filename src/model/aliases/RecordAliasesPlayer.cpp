/*
 * Registers the records of the player's own state, from single changes of a value up to UserData.
 * The aliases are spelled out as text, so they stay the same when a class is renamed.
 */
#include "model/aliases/RecordAliases.h"
#include "model/player/UserData.h"
#include "platform/files/ObjectStore.h"

void RecordAliases::registerPlayer(const QString& folder) {
  ObjectStore::registerAlias<ChangeValue>(folder + "ChangeValue");
  ObjectStore::registerAlias<ChangeValues>(folder + "ChangeValues");
  ObjectStore::registerAlias<ItemChangeValue>(folder + "ItemChangeValue");
  ObjectStore::registerAlias<Item>(folder + "Item");
  ObjectStore::registerAlias<Relationship>(folder + "Relationship");
  ObjectStore::registerAlias<PersonalityInfo>(folder + "PersonalityInfo");
  ObjectStore::registerAlias<Equipments>(folder + "Equipments");
  ObjectStore::registerAlias<UserData>(folder + "UserData");
}
