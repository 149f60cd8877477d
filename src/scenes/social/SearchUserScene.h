#pragma once

#include "zel/core/Scene.h"

/// The ways to find other players, and the list of those who are blocked.
class SearchUserScene : public Scene {
 protected:
  void initialize() override;
};
