#pragma once

#include "platform/art/View.h"
#include "scenes/room/modes/RoomMode.h"
#include "zel/ui/component/TmButton.h"

class Guest;
class GuestCharaMenuTicker;
class GuestCharaRoomScene;
class Tween;

/// The menu of a guest's room: what stands in it, a stroke, his details. It has the taps on the
/// stage to itself, and one of them closes it.
class GuestCharaMenuMode : public ViewOf<GuestCharaMenuMode>, public RoomMode {
 public:
  static constexpr auto File = "guest/menu.svg";

  GuestCharaMenuMode();
  ~GuestCharaMenuMode() override;

  void enterMode() override;
  void exitMode() override;
  void pause() override;
  void resume() override;

  /// What he wears and has, then his decorations, each once in its group.
  static std::vector<int> roomItemIds(const Guest& guest);

 protected:
  void setUp() override;

 private:
  Ref<GuestCharaRoomScene> guestRoom() const;
  Future<> slideTo(double y);
  void refreshTouchAreas();
  void enableButtons(bool enabled);
  void stroke();
  void endStroke();

  Part<Container> menu{this, "menu"};
  Part<TmButton> btnKagu{this, "menu.btnKagu"}, btnNaderu{this, "menu.btnNaderu"},
      btnDetail{this, "menu.btnDetail"};
  double restY_ = 0;
  bool isStroking_ = false;
  Ref<Tween> slide_;
  Ref<GuestCharaMenuTicker> ticker_;
};
