/*
 * Builds a test party from the static settings and runs it in the party room. createGuest() and
 * createPartyGuests() walk the same first guestNum entries of guestIds, so their lists agree in
 * order and length. enterMode() prepares the room and starts its script, and a tap on the stage
 * switches to the menu mode.
 */
#include "scenes/party/room/TestPlayingPartyMode.h"

#include <ranges>

#include "model/itemInfo/ItemInfoInternal.h"
#include "scenes/party/room/TestPartyMenuMode.h"
#include "scenes/room/modes/ModeHolder.h"
#include "script/ScriptRuntime.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/GlobalTab.h"
#include "zel/ui/touch/TouchManager.h"

std::vector<Ref<Guest>> TestPlayingPartyMode::createGuest() {
  std::vector<Ref<Guest>> guests;
  // With guestNum at 2 the default list gives guests 0 and 1; a number beyond its end gives them
  // all.
  for (int id : guestIds | std::views::take(guestNum)) guests.push_back($party().getGuestById(id));
  return guests;
}

std::vector<Ref<PartyGuest>> TestPlayingPartyMode::createPartyGuests() {
  std::vector<Ref<PartyGuest>> guests;
  for (int id : guestIds | std::views::take(guestNum)) {
    const Ref<PartyGuest>& guest = guests.emplace_back(make<PartyGuest>());
    guest->guestId = id;
    guest->satisfied = satisfied;
    guest->giftCandidates = {Item::create(ItemInfoInternal::ID_KMONEY, 1000)};
  }
  return guests;
}

void TestPlayingPartyMode::enterMode() {
  partyRoom()->restrictTabEnable = true;
  GlobalTab::instance().setEnable(false);
  partyRoom()->showEndDate();
  partyRoom()->showCloseButton();
  TouchManager::sigUp.add(this, &TestPlayingPartyMode::onStageTap);
  // It comes back to this mode from its menu.
  auto script = std::exchange(partyRoom()->data.toObject<PartyRoomParams>()->partyScript, nullptr);
  // The first entry took the script out of the parameters, so a return from the menu ends here and
  // does not start it again.
  if (!script) return;
  partyRoom()->lineUp();
  partyRoom()->scriptRuntime->run(script);
}

void TestPlayingPartyMode::exitMode() {
  TouchManager::sigUp.remove(this, &TestPlayingPartyMode::onStageTap);
}

void TestPlayingPartyMode::onStageTap() {
  room()->changeMode(ModeHolder::get<TestPartyMenuMode>());
}
