#pragma once

#include "scenes/room/modes/RoomMode.h"

/// How a room of the stroke round begins: the creature is stroked at once, and quickly. Then the
/// room rests, now and then behind an ad.
class NademawariMode : public Object, public RoomMode {
 public:
  void enterMode() override;
  void exitMode() override;
  int priority() const override { return 100; }

 private:
  void rest();
};
