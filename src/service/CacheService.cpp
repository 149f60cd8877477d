/*
 * Hands out one file cache for each type name, made when first asked for and then shared. The
 * table decides which sort of cache a name gets, its size, and whether clearing touches it.
 */
#include "service/CacheService.h"

#include "model/player/ClientStatus.h"
#include "quorbi/ProfileImages.h"
#include "quorbi/Quorbi.h"
#include "zel/loader/LRUFileCache.h"
#include "zel/loader/SimpleFileCache.h"
#include "zel/loader/SoundLoader.h"
#include "zel/util/Notice.h"

namespace {

struct Kind {
  const char* name;
  // Zero selects SimpleFileCache, which gets no limit here, as for "icon".
  int maxSize;
  bool isDeletable = true;
};

constexpr Kind Kinds[] = {
    {"clothes", 300},   {"wall", 300},    {"floor", 300}, {"obj", 300},
    {"table", 300},     {"work", 30},     {"icon", 0},    {"smallobj", 500},
    {"overwall", 500},  {"ceiling", 500}, {"travel", 30}, {"script", 30},
    {"loader", 30},     {"bgm", 50},      {"ui", 50},     {"case", 30},
    {"url_image", 300}, {"stamp", 100},   {"collab", 20}, {"10th_room", 100, false},
};

Ref<Cache> create(const QString& typeName) {
  for (const Kind& kind : Kinds) {
    if (typeName != kind.name) continue;
    if (kind.maxSize == 0) return make<SimpleFileCache>(typeName);
    return make<LRUFileCache>(typeName, kind.maxSize);
  }
  // Names outside the table work too, but deleteCaches doesn't reach them.
  return make<LRUFileCache>(typeName);
}

}  // namespace

void CacheService::setUp() {
  Object::setUp();
  SoundLoader::setCache(getOrCreateCache("bgm"));
}

Ref<Cache> CacheService::getOrCreateCache(const QString& typeName) {
  // A reference into the map, so that the assignment below also stores the new cache.
  Ref<Cache>& cache = caches_[typeName];
  if (!cache) cache = create(typeName);
  return cache;
}

void CacheService::deleteCaches() {
  for (const Kind& kind : Kinds) {
    // Creates the cache if need be, so kinds not yet used in this run are cleared as well.
    // "10th_room" is kept.
    if (kind.isDeletable) getOrCreateCache(kind.name)->deleteAll();
  }
  ProfileImages::deleteCache();
  const Setting& build = Quorbi::current()->setting();
  ClientStatus::instance().lastCacheDeleteVersion = build.versionNumber;
  ClientStatus::instance().save();
  if (build.development) Notice::toast(QStringLiteral("キャッシュクリアしました"), 5);
}
