#pragma once

#include "scenes/etc/account/AbstractLoginScene.h"
#include "scenes/etc/account/LoginMethodsView.h"

/// Links one more way to sign in to the player's account.
class AddSnsScene : public AbstractLoginScene {
 public:
  AddSnsScene() { popNum = 1; }

 protected:
  void initialize() override {
    addView("etc/account/add.svg", Purpose::Register)->enableWhere(*Account::person(), false);
  }
};
