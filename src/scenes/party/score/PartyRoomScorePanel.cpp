/*
 * Shows the theme's score and a grid of the best parameters, and opens the details for the status
 * last given to refresh().
 */
#include "scenes/party/score/PartyRoomScorePanel.h"

#include "scenes/party/score/PartyRoomStatusDetailScene.h"
#include "scenes/party/score/RoomScore.h"
#include "ui/parameter/ItemParameterDisplay.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"

void PartyRoomScorePanel::setUp() {
  ViewOf::setUp();
  btnDetail->sigTouch.add(
      this, [this] { Director::pushScene(make<PartyRoomStatusDetailScene>(roomStatus_)); });
  refresh(roomStatus_);
}

void PartyRoomScorePanel::refresh(const Ref<GuestRoomStatus>& status) {
  roomStatus_ = status;
  RoomScore::showTheme(status, *labelMainParameter, *tfScore);
  // The old tags go first, or a second refresh would lay new ones over them.
  for (const Ref<Node>& tag : std::exchange(params_, {})) tag->removeFromParent();
  std::vector<ItemParameter> top = RoomScore::guestParameters(status, RoomScore::TopNum);
  for (int i = 0; i < RoomScore::TopNum; ++i) {
    auto tag = i < std::ssize(top) ? ItemParameterDisplay::create(top[i].key, top[i].value)
                                   : ItemParameterDisplay::createBlank();
    // Two to a row: the tag with i at 3 gets row 1, column 1 and stands at 276, 220.
    auto [row, column] = std::div(i, 2);
    params_.push_back($(tag).pos(54 + 222 * column, 180 + 40 * row).addTo(this));
  }
}
