#pragma once

#include "scenes/common/PlainPage.h"

/// The player's friends.
class FriendScene : public PlainPage {
 public:
  // To come.
  FriendScene() : PlainPage("ぽむる友") {}
};
