#pragma once

#include "zel/core/Scene.h"

class AbstractLoginScene;

/// Where a guest chooses between signing in to an account that he has and registering this one.
class QuorbiLoginScene : public Scene {
 public:
  /// He is signed in, his record has been loaded, and this scene has gone.
  Signal<> sigComplete;

 protected:
  void initialize() override;

 private:
  void goOnWith(const Ref<AbstractLoginScene>& next);
};
