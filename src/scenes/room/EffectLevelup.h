#pragma once

#include "zel/display/MSprite.h"

/// The words that jump up in the middle of the room when the creature reaches a new level.
class EffectLevelup : public MSprite {
 protected:
  void setUp() override;
};
