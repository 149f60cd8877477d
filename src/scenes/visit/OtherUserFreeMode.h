#pragma once

#include "platform/art/View.h"
#include "scenes/room/modes/RoomMode.h"

class OtherUserRoomScene;

/// A visited room at rest: the creature passes the time, and a tap opens the menu. Left alone, the
/// panels fade so that the room can be looked at; the next tap only brings them back.
class OtherUserFreeMode : public ViewOf<OtherUserFreeMode>, public RoomMode {
 public:
  static constexpr auto File = "visit/free_mode.svg";

  OtherUserFreeMode();
  ~OtherUserFreeMode() override;

  void enterMode() override;
  void exitMode() override;
  void pause() override;
  void resume() override;
  bool enableChangeQueuedMode() const override { return true; }

 private:
  Ref<OtherUserRoomScene> visit() const;
  void listen();
  void stopListening();
  void onStageTap();
  void wakePanels();

  Part<Node> blinkText{this, "blink_text_plase_touch"};
  bool isFirstWait_ = true;
};
