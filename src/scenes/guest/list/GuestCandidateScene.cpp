/*
 * Lists the guests that a room status allows and works out the chance of each from the status's
 * weights. When the caller has no status, one is calculated from the equipment and decoration in
 * the party data's slot; without party data the list is empty.
 */
#include "scenes/guest/list/GuestCandidateScene.h"

#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

void TransitSceneUtil::pushGuestCandidateScene(const Ref<GuestRoomStatus>& status) {
  Ref<GuestRoomStatus> shown = status;
  if (const Ref<PartyData>& parties = $party().data(); !shown && parties) {
    shown = $party().calcRoomStatus(parties->slot->equipments, parties->slot->decoLayout);
  }
  Director::pushScene(make<GuestCandidateScene>(shown));
}

GuestCandidateScene::GuestCandidateScene(const Ref<GuestRoomStatus>& status)
    : LongButtonGuestListScene(status ? PartyHelper::createGuestsByStatus(*status) : Guests(),
                               status) {}

GuestListBaseScene::Heading GuestCandidateScene::heading() const {
  return {"title_guest_rate____", "help_party_guest_yoho.html",
          QString("来てくれたゲスト：%1 / %2")
              .arg(PartyEventUtil::foundGuestNum())
              .arg(PartyEventUtil::guestTotalNum())};
}

double GuestCandidateScene::getVisitRate(const Guest& guest) const {
  const GuestVisitWeight* chance = status_->getVisitWeight(guest.id);
  // Also keeps a total of 0 out of the division. Weight 2 of 3 gives "66.66666667", which is cut
  // to 66.6; a full 100 is cut to "100.", which still reads as 100.
  if (!chance || status_->totalWeight <= 0) return NO_RATE;
  // Cut to four letters, not rounded.
  return QString::number(100. * chance->weight / status_->totalWeight, 'f', 8).left(4).toDouble();
}
