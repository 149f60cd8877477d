#pragma once

#include "scenes/room/DecoItemsZOrderManager.h"
#include "zel/core/Scene.h"

/// A room with a creature in it, in which scripts can run.
class CharaRoomScene : public Scene {
 public:
  Ref<Container> fukidashiLayer;
  Ref<DecoItemsZOrderManager> decoItemsZOrderManager;
  bool restrictTabEnable = false;

  /// The character that the running script addresses does that.
  void setScriptTargetAction(const QString& /*action*/) {}  // To come.
};
