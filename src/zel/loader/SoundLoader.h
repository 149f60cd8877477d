#pragma once

#include "async/Future.h"
#include "platform/sound/Sound.h"
#include "zel/loader/Cache.h"

/// Music from the package or from the content server.
class SoundLoader {
 public:
  SoundLoader() = delete;

  /// The music of a CD, by the name in the item's `mp3`: that of a file on the server, or
  /// "app:/…" for one of the package.
  static Future<Ref<Sound>> load(const QString& mp3, bool noCache = false);
  /// With `noCache` it is fetched anew, and not kept.
  static Future<Ref<Sound>> loadByPath(const QString& path, bool noCache = false);

  /// Where fetched music is kept. Until someone says, it isn't.
  static void setCache(Ref<Cache> cache);
};
