#pragma once

#include "platform/base/Record.h"

/// Points of satisfaction for some of a party's guests.
struct ScoreValue {
  int value = 0;
  FIELDS(value)
};

/// For that guest.
struct GuestValue : ScoreValue {
  int guestId = 0;
  MORE_FIELDS(ScoreValue, guestId)
};
/// For those whose own parameter that is.
struct ParameterValue : ScoreValue {
  QString key;
  MORE_FIELDS(ScoreValue, key)
};

/// What the name of a party adds to its guests' satisfaction.
struct Score {
  int none = 0;  // for each guest whom no entry means
  std::vector<GuestValue> guests;
  std::vector<ParameterValue> parameters;
  FIELDS(none, guests, parameters)
};
