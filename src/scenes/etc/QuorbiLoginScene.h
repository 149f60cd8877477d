#pragma once

#include "scenes/common/PlainPage.h"

/// Signs the player in to his account on the platform.
class QuorbiLoginScene : public PlainPage {
 public:
  QuorbiLoginScene() : PlainPage("ログイン") {}

  /// He is signed in, and his record has been loaded.
  Signal<> sigComplete;
};
