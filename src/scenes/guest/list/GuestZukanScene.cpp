/*
 * Looks up the player's record of each guest of the event and gives the list to the base scene
 * once, at construction.
 */
#include "scenes/guest/list/GuestZukanScene.h"

#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "model/guest/PartyEventData.h"

namespace {

GuestListBaseScene::Guests guestsOfEvent() {
  GuestListBaseScene::Guests guests;
  Ref<PartyEventData> progress = PartyHelper::currentEventData();
  for (const Ref<GuestInfo>& info : PartyEventUtil::getEventGuests()) {
    // Without event progress the list stays empty.
    if (progress && info) guests.push_back(progress->getGuestById(info->id));
  }
  return guests;
}

}  // namespace

GuestZukanScene::GuestZukanScene() : SmallButtonGuestListScene(guestsOfEvent()) {}
