#pragma once

#include "scenes/common/PlainPage.h"

/// The settings of the player's account.
class ConnectSnsScene : public PlainPage {
 public:
  ConnectSnsScene() : PlainPage("アカウント設定") {}
};
