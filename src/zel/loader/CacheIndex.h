#pragma once

#include "platform/base/Record.h"

/// What a file cache knows of one of its files.
struct CacheIndex {
  QString key, fileName;
  QDateTime date;  // of the last use
  FIELDS(key, fileName, date)
};
