/*
 * Lists decorations under the party's own sorts and counts how many pieces of an item are placed.
 */
#include "scenes/party/items/SelectPartyLayoutedDecoItemScene.h"

#include "model/guest/PartyEventInfoLocator.h"
#include "model/player/UserData.h"
#include "scenes/party/items/PartyItemRules.h"
#include "service/PartyService.h"
#include "service/Services.h"

Sort::List SelectPartyLayoutedDecoItemScene::availableSorts() const {
  return PartyItemRules::sorts();
}

int SelectPartyLayoutedDecoItemScene::getPlacedNum(const ItemInfo& info) const {
  const Ref<PartyData>& parties = $party().data();
  int saved = parties ? parties->slot->decoLayout.getPlacedNum(info) : 0;
  int atHome = PartyEventInfoLocator::targetEventInfo()
                   ? UserData::viewer()->decoLayout.getPlacedNum(info)
                   : 0;
  // The room being edited replaces the saved layout, and isn't added to it: 3 saved, 2 now in the
  // room and 1 at home give 3.
  return (roomContainer_ ? placedInRoom(info) : saved) + atHome;
}
