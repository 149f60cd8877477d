#pragma once

#include "model/PerRun.h"
#include "scenes/deco/modes/LayoutDecoItemMode.h"

/// The player places a piece in the party room; the first time, the jellyfish tells him how.
class PartyRoomLayoutDecoItemMode : public LayoutDecoItemMode {
 public:
  /// Since the game was started.
  static inline PerRun<bool> alreadyShowMessage;

  void enterMode() override;
};
