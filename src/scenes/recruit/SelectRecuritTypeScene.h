#pragma once

#include "zel/core/Scene.h"

/// The board on which players look for friends: posting a notice or seeing one's own, and reading
/// those of others.
class SelectRecuritTypeScene : public Scene {
 protected:
  void initialize() override;
};
