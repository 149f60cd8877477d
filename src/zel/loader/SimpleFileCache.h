#pragma once

#include "zel/loader/FileCache.h"

/// Keeps all fetched files. For many small ones.
class SimpleFileCache : public FileCache {
 public:
  explicit SimpleFileCache(const QString& cacheName)
      : FileCache(Files::caches(".sc") / cacheName, 0) {}
};
