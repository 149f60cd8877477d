#pragma once

#include "scenes/common/PlainPage.h"

/// Links one more way to sign in to the player's account.
class AddSnsScene : public PlainPage {
 public:
  AddSnsScene() : PlainPage("ログイン方法の追加") {}

  int popNum = 1;  // how many scenes it goes back by when it's done
  Signal<> sigComplete;
};
