#pragma once

#include "platform/base/Record.h"

/// A colour by which one looks for items.
struct ColorInfo {
  int id = 0;
  QString name;
  int rgb = 0;  // 0xRRGGBB
  FIELDS(id, name, rgb)
};
