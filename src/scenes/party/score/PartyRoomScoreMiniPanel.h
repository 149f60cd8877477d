#pragma once

#include "model/guest/GuestRoomStatus.h"
#include "platform/art/View.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "zel/ui/component/TmButton.h"

/// What the party room in the editor is worth. Without a status it shows 0 and no tags.
class PartyRoomScoreMiniPanel : public ViewOf<PartyRoomScoreMiniPanel> {
 public:
  static constexpr auto File = "party/score/mini_panel.svg";

  explicit PartyRoomScoreMiniPanel(Ref<GuestRoomStatus> status = nullptr)
      : status_(std::move(status)) {}
  /// It grows downwards with its tags.
  void refresh(const Ref<GuestRoomStatus>& status);

  Part<TmButton> btnDetial{this, "btnDetial"};  // for its owner to listen to

 protected:
  void setUp() override;

 private:
  Ref<GuestRoomStatus> status_;
  std::optional<ItemParameterDisplaySet> parameDisplaySet_;
  Part<Container> bg{this, "bg"};
  Part<Text> mainParameterKey{this, "mainParameterKey"}, tfScore{this, "tfScore"};
};
