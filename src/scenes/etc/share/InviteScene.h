#pragma once

#include "scenes/common/PlainPage.h"

/// Invites friends to the game.
class InviteScene : public PlainPage {
 public:
  // To come.
  InviteScene() : PlainPage("招待") {}
};
