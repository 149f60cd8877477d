#pragma once

#include "zel/core/Scene.h"

/// A room with a creature in it, in which scripts can run.
class CharaRoomScene : public Scene {
 public:
  /// The character that the running script addresses does that.
  void setScriptTargetAction(const QString& /*action*/) {}  // To come.
};
