#pragma once

#include "scenes/etc/account/AbstractLoginScene.h"
#include "scenes/etc/account/LoginMethodsView.h"

/// Gives a guest's account its first way to sign in.
class QuorbiRegisterScene : public AbstractLoginScene {
 protected:
  void initialize() override { addView("etc/account/register.svg", Purpose::Register); }
};
