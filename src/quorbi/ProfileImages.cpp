#include "quorbi/ProfileImages.h"

#include <QHash>

#include "async/Futures.h"
#include "platform/display/Bitmap.h"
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

Future<Ref<Pixels>> decode(const QByteArray& bytes) {
  return Futures::loaderLoadBytes(bytes).chain(&state(), [](const Ref<Node>& content) {
    auto bitmap = content.as<Bitmap>();
    return bitmap ? Futures::success(bitmap->pixels())
                  : Futures::error<Ref<Pixels>>(Error(Error::Kind::Data, "it isn't a picture"));
  });
}

}  // namespace

QString ProfileImages::getIconUrl(const QString& personId, const QString& socialProvider) {
  const Ref<Person>& user = Quorbi::current()->config()->user;
  bool mixiAlone = user && user->mixiLogin() && !user->twitterLogin();
  QString providers = mixiAlone ? "mixi,twitter" : "twitter,mixi";
  return Quorbi::appSpotUrl() + "profileImage/" + personId + "/" +
         (socialProvider.isEmpty() ? providers : socialProvider) + "?v=1";
}

bool ProfileImages::isCached(const QString& url) {
  return state().cache->has(url);
}

void ProfileImages::deleteCache() {
  state().cache->deleteAll();
}

Future<Ref<Pixels>> ProfileImages::load(const QString& url, bool noCache) {
  if (!noCache) {
    if (auto bytes = state().cache->get(url)) return decode(*bytes);
  }
  auto& loads = state().loads;
  if (loads.contains(url)) return loads[url];
  auto load = Futures::loadByteArray(url).chain(&state(), [url](const QByteArray& bytes) {
    return decode(bytes).then(&state(), [url, bytes] {
      state().cache->put(url, bytes);
      state().loads.remove(url);
    });
  });
  loads[url] = load;
  return load;
}
