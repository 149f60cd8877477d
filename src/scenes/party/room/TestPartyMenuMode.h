#pragma once

#include "platform/art/View.h"
#include "scenes/party/room/PartyRoomMode.h"
#include "zel/ui/component/TmButton.h"

/// The party's menu in the developers' test party, to be looked at: its buttons do nothing. A tap
/// beside them takes it away.
class TestPartyMenuMode : public ViewOf<TestPartyMenuMode>, public PartyRoomMode {
 public:
  static constexpr auto File = "party/room/menu.svg";

  void enterMode() override;
  void exitMode() override;
  void pause() override;
  void resume() override;

 private:
  void onStageTap();

  Part<Container> menu{this, "menu"};
  Part<TmButton> btnYoho{this, "btnYoho"}, btnPartyName{this, "btnPartyName"},
      btnGuestList{this, "btnGuestList"}, btnPartyList{this, "btnPartyList"};
  std::optional<double> restY_;
  Ref<Tween> slide_;
};
