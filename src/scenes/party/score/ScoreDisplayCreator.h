#pragma once

#include "model/guest/condition/Score.h"
#include "platform/display/Container.h"

/// The table of how much each guest likes a party of some name.
class ScoreDisplayCreator {
 public:
  ScoreDisplayCreator() = delete;

  /// Its rows are 60 apart, the most points first. A guest whom the player hasn't met is hidden.
  static Ref<Container> createScoreDisplay(const Score& score);
};
