#pragma once

#include "scenes/room/modes/RoomMode.h"

class MiniKurage;

/// The home stands still behind the offer of a small jellyfish, until its window has closed.
class AdVideoMode : public Object, public RoomMode {
 public:
  /// The one that was tapped; set it before the mode is queued.
  Ref<MiniKurage> currentKurage;

  void enterMode() override;
  void exitMode() override;
  int priority() const override { return 10000; }
  bool miniKurageVisible() const override { return true; }
  bool onlyMyRoom() const override { return true; }
};
