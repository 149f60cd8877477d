#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

class Loader;

/// Tells that the player may visit a guest in his own room from now on.
class UnlockGuestCharaRoomWin : public ViewOf<UnlockGuestCharaRoomWin> {
 public:
  static constexpr auto File = "party/room/unlock_room.svg";

  /// Completes when it has left. It comes without the guest when his clip can't be had.
  static Future<> show(int guestId, const Ref<Container>& container, double offsetX = 0);

 private:
  void showGuest(const Ref<Loader>& clip);
  Future<> slideIn();
  Future<> slideOut();

  Part<Container> charaPlace{this, "charaPlace"};
  Part<Text> tfMessage{this, "tfMessage"};
  Part<TmButton> btnOk{this, "btnOk"};
};
