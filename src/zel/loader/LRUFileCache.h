#pragma once

#include "zel/loader/FileCache.h"

/// Keeps so many things and drops those that were not used for the longest time.
class LRUFileCache : public FileCache {
 public:
  explicit LRUFileCache(const QString& cacheName, int maxSize = 30)
      : FileCache(Files::caches(".lru") / cacheName, maxSize) {}
};
