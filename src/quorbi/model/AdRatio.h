#pragma once

#include "platform/base/Record.h"

/// How often each kind of ad comes, by the kind's name and for each sort of device.
struct AdRatio {
  std::map<QString, int> android, ios, ipad;
  FIELDS(android, ios, ipad)
};
