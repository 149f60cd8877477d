/*
 * Resolves the ids kept in the room into master data: the party's name and the friends' clothes.
 */
#include "model/guest/RoomSlot.h"

#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"

Ref<PartyEventNameInfo> RoomSlot::partyNameInfo() const {
  // This asks for the event that is on, not for `partyEventId`.
  Ref<PartyEventInfo> event = Master::partyManager()->getCurrentEventInfo();
  return event ? event->getPartyNameInfo(partyNameId) : nullptr;
}

Ref<ItemInfoClothes> RoomSlot::friend1Clothes() const {
  return Master::getItemInfoById(friend1ClothesId).as<ItemInfoClothes>();
}

Ref<ItemInfoClothes> RoomSlot::friend2Clothes() const {
  return Master::getItemInfoById(friend2ClothesId).as<ItemInfoClothes>();
}
