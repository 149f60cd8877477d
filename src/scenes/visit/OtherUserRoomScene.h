#pragma once

#include "scenes/room/CharaRoomScene.h"

/// Another player's room.
// To come.
class OtherUserRoomScene : public CharaRoomScene {
 public:
  /// The player is on the stroke round, and this button leads to its next room.
  bool fromNademawari = false;
  void addNademawariButton() {}

  /// The button of the window that suggests a present, if that shows.
  void setPresentHintEnabled(bool) {}
  // The visitor's own counters.
  void setOwnMile(int) {}
  void setOwnTolmi(int) {}
  void showAddFriendPointValue2(int) {}
};
