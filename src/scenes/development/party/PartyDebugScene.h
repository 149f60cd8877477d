#pragma once

#include "scenes/development/DevelopmentListScene.h"

/// "ゲストルーム" in the Other menu: each row makes one call about parties, or traces what the game
/// knows of them. Open it after `TestParties::load`.
class PartyDebugScene : public DevelopmentListScene {
 public:
  PartyDebugScene() : DevelopmentListScene(UnderBar) {}

 protected:
  void initialize() override;
  void fillLists() override;
};
