#pragma once

#include "zel/loader/FileCache.h"

/// Keeps everything until it's emptied; for many small things.
class SimpleFileCache : public FileCache {
 public:
  explicit SimpleFileCache(const QString& cacheName)
      : FileCache(Files::caches(".sc") / cacheName, 0) {}
};
