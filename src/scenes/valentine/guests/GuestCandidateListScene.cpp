/*
 * Turns the book of guests into a list of chances for one room, and warns about guests whom its
 * score can't attract.
 */
#include "scenes/valentine/guests/GuestCandidateListScene.h"

#include "helper/valentine/ValentineUtil.h"
#include "scenes/valentine/guests/SelectGuestSceneView.h"

void GuestCandidateListScene::initialize() {
  SelectValentineGuestScene::initialize();
  view_->btnMemory->setVisible(false);
  view_->tfAboutZukan->setVisible(false);
  view_->counts->setY(view_->counts->y() + 40);  // makes room for the notice
}

void GuestCandidateListScene::refreshInfoView(const V2018GuestInfo& guest, bool notFound) {
  SelectValentineGuestScene::refreshInfoView(guest, notFound);
  std::optional<int> least = ValentineUtil::getMinValentinePoint(guest);
  // With a minimum of 120, a room with 119 shows the notice and one with 120 doesn't. A guest
  // without a minimum never shows it.
  view_->tfAlertText->setVisible(least && roomStatus_->valentinePoint() < *least);
}
