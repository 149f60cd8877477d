/*
 * Registers the records of parties and guests in two groups, one below "guest." and one below
 * "guest.condition.".
 */
#include "model/aliases/RecordAliases.h"
#include "model/guest/PartyManager.h"
#include "platform/files/ObjectStore.h"

namespace {

// The fold registers the records from left to right. Each alias ends in the name from recordType,
// so changing that name changes the alias.
template <class... Records>
void registerByName(const QString& folder) {
  (ObjectStore::registerAlias<Records>(folder + recordType<Records>().name), ...);
}

}  // namespace

void RecordAliases::registerParties(const QString& folder) {
  registerByName<PartyManager, GuestInfo, GuestLevelInfo, GuestReward, GuestBonus, GuestBonusType,
                 GuestWishInfo, PartyEventInfo, PartyEventGuestInfo, PartyEventLevelInfo,
                 PartyEventNameInfo>(folder + "guest.");
  registerByName<Condition, RoomPointRange, ParameterRange, TagRange, ItemRange, Score, GuestValue,
                 ParameterValue>(folder + "guest.condition.");
}
