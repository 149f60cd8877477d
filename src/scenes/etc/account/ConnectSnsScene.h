#pragma once

#include "zel/core/Scene.h"

class ConnectSnsSceneView;

/// The settings of the player's account: who he is, by which ways he can sign in, and the way out.
class ConnectSnsScene : public Scene {
 public:
  ConnectSnsScene();
  ~ConnectSnsScene() override;

 protected:
  void initialize() override;

 private:
  template <class Page>
  void changeMethodsOn();
  void refreshSnsStatus();
  void onLogout();

  Ref<ConnectSnsSceneView> view_;
};
