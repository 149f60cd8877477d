#pragma once

#include "platform/base/Record.h"

/// The ids of the ads that one player doesn't get, for each system.
struct DisableAds {
  std::vector<QString> android, ios;
  FIELDS(android, ios)
};
