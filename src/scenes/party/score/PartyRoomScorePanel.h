#pragma once

#include "model/guest/GuestRoomStatus.h"
#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

/// What the room that waits for a party is worth: its theme, and the four best of what guests
/// like. 540 × 340. Without a status it shows 0 and blank tags.
class PartyRoomScorePanel : public ViewOf<PartyRoomScorePanel> {
 public:
  static constexpr auto File = "party/score/panel.svg";

  explicit PartyRoomScorePanel(Ref<GuestRoomStatus> status = nullptr)
      : roomStatus_(std::move(status)) {}
  void refresh(const Ref<GuestRoomStatus>& status);

  Part<TmButton> btnDetail{this, "btnDetail"};  // opens the details itself

 protected:
  void setUp() override;

 private:
  Ref<GuestRoomStatus> roomStatus_;
  std::vector<Ref<Node>> params_;
  Part<Text> labelMainParameter{this, "labelMainParameter"}, tfScore{this, "tfScore"};
};
