/*
 * Gets music from the package, from the cache if one is set, or from the content server, in that
 * order. `load` only turns a name into a path: "x" becomes "/item/bgm/x.mp3".
 */
#include "zel/loader/SoundLoader.h"

#include "async/Futures.h"
#include "platform/base/App.h"
#include "zel/loader/ResourceUrl.h"

namespace {

const QString Package = "app:/";

Ref<Cache>& cache() {
  static auto* cache = new Ref<Cache>;
  return *cache;
}

Future<Ref<Sound>> settled(const Result<Ref<Sound>>& sound) {
  return sound ? Futures::success(*sound) : Futures::error<Ref<Sound>>(sound.error());
}

}  // namespace

Future<Ref<Sound>> SoundLoader::load(const QString& mp3, bool noCache) {
  return loadByPath(mp3.startsWith(Package) ? mp3 : "/item/bgm/" + mp3 + ".mp3", noCache);
}

Future<Ref<Sound>> SoundLoader::loadByPath(const QString& path, bool noCache) {
  // "app:/item/bgm/x.mp3" is read from "sound/bgm/x.mp3", and the cache plays no part.
  if (path.startsWith(Package)) {
    // CDs name the packed music like the server's. It lies with the other sounds.
    QString name = path.mid(Package.size()).replace("item/bgm/", "sound/bgm/");
    return settled(Sound::fromAsset(name));
  }
  if (cache() && !noCache) {
    if (auto bytes = cache()->get(path)) {
      // Kept bytes that no longer make a sound are fetched again and then replaced.
      if (auto sound = Sound::fromBytes(*bytes)) return settled(sound);
    }
  }
  return ResourceUrl::loadByteArray(path).chain(app(), [=](const QByteArray& bytes) {
    auto sound = Sound::fromBytes(bytes);
    // The cache is looked up anew, since it may have been changed or taken away during the fetch.
    if (sound && cache() && !noCache) cache()->put(path, bytes);
    return settled(sound);
  });
}

void SoundLoader::setCache(Ref<Cache> newCache) {
  cache() = std::move(newCache);
}
