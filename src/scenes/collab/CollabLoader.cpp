/*
 * Builds the loaders for a collaboration's pictures, with paths put together from the partner
 * game's id, a folder and a file name. The two create functions hand out the loader at once, while
 * loadBanner wraps the banner's loader in a future that its complete or error signal settles.
 */
#include "scenes/collab/CollabLoader.h"

#include "model/ContentPath.h"
#include "platform/base/App.h"
#include "service/LoaderService.h"

namespace {

Ref<Loader> createCollabLoader(const CollabInfo& info, const QString& folder, const QString& name,
                               const QString& extension, bool noCache) {
  QString partner = contentPath("/collab/", info.gameId, folder);
  // An empty partner path is passed on as an empty path, so that the name is not joined to
  // nothing.
  QString path = partner.isEmpty() ? QString() : contentPath(partner, name, extension);
  return $loader()._createLoader(path, "collab", noCache);
}

}  // namespace

Future<Ref<Loader>> CollabLoader::loadBanner(const CollabInfo& info, bool noCache) {
  Completer<Ref<Loader>> banner;
  Ref<Loader> loader = createBannerLoader(info, noCache);
  // The closure takes a plain pointer, as a Ref kept in the loader's own signal would keep the
  // loader alive.
  loader->sigComplete.addOnce(app(), [banner, shown = loader.get()] {
    // The listeners hold the future, and that would hold the loader for good.
    shown->sigError.removeAll();
    banner.complete(Ref(shown));
  });
  loader->sigError.addOnce(app(), [banner](const Error& error) { banner.completeError(error); });
  return banner.future();
}

Ref<Loader> CollabLoader::createBannerLoader(const CollabInfo& info, bool noCache) {
  return createCollabLoader(info, "/", info.bannerUrl, "", noCache);
}

Ref<Loader> CollabLoader::createOtherAppItemIconLoader(const CollabInfo& info,
                                                       const CollabOtherReward& reward,
                                                       bool noCache) {
  return createCollabLoader(info, "/reward/", reward.image, ".svg", noCache);
}
