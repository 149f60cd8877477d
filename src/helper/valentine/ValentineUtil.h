#pragma once

#include "service/Valentine2018Service.h"

/// What the rest of the game asks about the valentine event.
// To come: its guests.
class ValentineUtil {
 public:
  ValentineUtil() = delete;

  static bool isInperiod() { return $v2018().isDuring(); }
};
