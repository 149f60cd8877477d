/*
 * Serves pictures by address from two stores: a file cache for bytes that have arrived, and a
 * table of futures for downloads that run or have failed. A load asks the cache first, then joins
 * a future in the table, and otherwise starts a download, which on success moves its address from
 * the table to the cache.
 */
#include "quorbi/ProfileImages.h"

#include <QHash>

#include "async/OutsidePicture.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/Person.h"
#include "quorbi/model/QuorbiConfig.h"
#include "zel/loader/LRUFileCache.h"

namespace {

/// Never disposed of.
struct State : Object {
  Ref<LRUFileCache> cache = make<LRUFileCache>("profileImage2", 1000);
  QHash<QString, Future<Ref<Pixels>>> loads;  // running or failed
};

State& state() {
  static auto* state = new Ref<State>(make<State>());
  return **state;
}

}  // namespace

QString ProfileImages::getIconUrl(const QString& personId, const QString& socialProvider) {
  const Ref<Person>& user = Quorbi::current()->config()->user;
  // This looks at the signed-in player, not at the person asked for. Without a known player the
  // order is "twitter,mixi".
  bool mixiAlone = user && user->mixiLogin() && !user->twitterLogin();
  QString providers = mixiAlone ? "mixi,twitter" : "twitter,mixi";
  return Quorbi::appSpotUrl() + "profileImage/" + personId + "/" +
         (socialProvider.isEmpty() ? providers : socialProvider) + "?v=1";
}

bool ProfileImages::isCached(const QString& url) {
  return state().cache->getCacheIndex(url) != nullptr;
}

void ProfileImages::deleteCache() {
  state().cache->deleteAll();
}

void ProfileImages::retryFailed() {
  state().loads.removeIf([](auto load) { return load.value().core()->isCompleted(); });
}

Future<Ref<Pixels>> ProfileImages::load(const QString& url, bool noCache) {
  if (!noCache) {
    if (auto bytes = state().cache->get(url)) return OutsidePicture::decode(*bytes);
  }
  auto& loads = state().loads;
  if (loads.contains(url)) return loads[url];
  auto load = OutsidePicture::load(url, {}, [url](const QByteArray& bytes) {
    state().cache->put(url, bytes);
    state().loads.remove(url);
  });
  loads[url] = load;
  return load;
}
