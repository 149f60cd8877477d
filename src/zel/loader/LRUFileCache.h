#pragma once

#include "zel/loader/FileCache.h"

/// Keeps so many fetched files, those used last.
class LRUFileCache : public FileCache {
 public:
  explicit LRUFileCache(const QString& cacheName, int maxSize = 30)
      : FileCache(Files::caches(".lru") / cacheName, maxSize) {}
};
