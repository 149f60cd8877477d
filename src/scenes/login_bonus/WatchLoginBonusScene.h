#pragma once

#include "scenes/login_bonus/LoginCardScene.h"

/// A login card as it stands, to look at.
class WatchLoginBonusScene : public LoginCardScene {
 public:
  using LoginCardScene::LoginCardScene;

 protected:
  void initialize() override;
};
