#pragma once

#include "model/player/ChangeValues.h"

/// What one action has changed for one guest.
struct GuestChangeValues {
  int guestId = 0;
  QDateTime nextStrokeable;
  int wishId = 0;  // his wish afterwards
  ChangeValue hungry, clean, exp, level, rewardNum, visitCount;
  FIELDS(guestId, nextStrokeable, wishId, hungry, clean, exp, level, rewardNum, visitCount)
};
