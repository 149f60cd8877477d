/*
 * Fills the long buttons with a guest's chance to visit, and locks those whose chance is zero
 * because the room's event parameter is too low.
 */
#include "scenes/guest/list/LongButtonGuestListScene.h"

#include "helper/party/PartyEventUtil.h"
#include "model/guest/PartyEventInfo.h"
#include "scenes/guest/list/GuestListButton.h"

Ref<GuestListButton> LongButtonGuestListScene::createButton() {
  return make<LongGuestButton>();
}

void LongButtonGuestListScene::refreshButton(GuestListButton& button, const Ref<Guest>& guest) {
  auto& cell = static_cast<LongGuestButton&>(button);
  double rate = guest ? getVisitRate(*guest) : NO_RATE;
  cell.refreshView(guest, rate, isFoundAtEvent(guest));
  // An empty slot has the rate -1, so a null guest is never dereferenced here.
  auto part = rate == 0 ? guest->guestInfo()->getCurrentEventGuestInfo() : nullptr;
  std::optional<Range> range = part ? part->visitParameterRange() : std::nullopt;
  // A range from 30 locks the guest at 20, not at 30.
  bool isLocked =
      range && range->start > status_->getParamValue(PartyEventUtil::targetEventParam());
  isLocked ? cell.lock(range->start) : cell.unlock();
}
