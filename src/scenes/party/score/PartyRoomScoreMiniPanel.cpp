/*
 * Fills a small score panel and fits its board and button to the number of tags shown.
 */
#include "scenes/party/score/PartyRoomScoreMiniPanel.h"

#include "scenes/party/score/RoomScore.h"

void PartyRoomScoreMiniPanel::setUp() {
  ViewOf::setUp();
  parameDisplaySet_.emplace(*this, 14, 98);
  parameDisplaySet_->maxDisplayNum = RoomScore::TopNum;
  parameDisplaySet_->bgWhite = false;
  refresh(status_);
}

void PartyRoomScoreMiniPanel::refresh(const Ref<GuestRoomStatus>& status) {
  status_ = status;
  RoomScore::showTheme(status, *mainParameterKey, *tfScore);
  parameDisplaySet_->setKeyAndValues(RoomScore::guestParameters(status, RoomScore::TopNum));
  // Each tag adds 40: with 2 the board is 224 high and the button stands at 184, where its touch
  // area has to follow.
  double tags = 40 * parameDisplaySet_->currentNum();
  bg->removeAllChildren();
  bg->addChild(Art::make("party/score/parts.svg#board", {216, 144 + tags}));
  btnDetial->setY(104 + tags);
  btnDetial->refreshTouchArea();
}
