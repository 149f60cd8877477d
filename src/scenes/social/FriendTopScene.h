#pragma once

#include "scenes/common/PlainPage.h"

/// The way to the player's friends, his mail and the board.
class FriendTopScene : public PlainPlace {
 public:
  // To come.
  FriendTopScene() : PlainPlace("ともだち") {}
};
