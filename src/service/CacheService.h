#pragma once

#include "service/Services.h"
#include "zel/loader/Cache.h"

/// The caches in which the device keeps what was fetched from the content server, one for each kind
/// of thing: "clothes", "icon", "bgm" … Each has its own limit, so that a room full of small
/// things doesn't push out the clothes.
class CacheService : public Object {
 public:
  /// Always the same one.
  Ref<Cache> getOrCreateCache(const QString& typeName);

  /// Empties all but those of a few kinds, the players' pictures too, and remembers that this
  /// version of the game has done so.
  void deleteCaches();

 protected:
  void setUp() override;

 private:
  std::map<QString, Ref<Cache>> caches_;  // for all players
};
