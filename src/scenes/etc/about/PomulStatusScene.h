#pragma once

#include "zel/core/Scene.h"

class OwnProfileImage;

/// The creature's and the player's standing values at a glance.
class PomulStatusScene : public Scene {
 public:
  PomulStatusScene();
  ~PomulStatusScene() override;

 protected:
  void initialize() override;

 private:
  void openAccountSettings();
  void onReturnFromBrowser();

  Ref<OwnProfileImage> profileImage_;
};
