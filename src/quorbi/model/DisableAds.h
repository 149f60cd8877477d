#pragma once

#include "platform/base/Record.h"

/// The ads, by id, that one player doesn't get to see on each kind of device.
struct DisableAds {
  std::vector<QString> android, ios;
  FIELDS(android, ios)
};
