/*
 * Turns game objects and names into paths and gives back a loader that fills later. Nearly all the
 * ways lead to `_createLoader`, which tries the package, then artists' trial files, then the
 * cache, and last the server through `fetch`. Bytes from the server enter the cache only after the
 * loader could show them. A path that can't be used gives a failed loader rather than null, so
 * callers can place it all the same.
 */
#include "service/LoaderService.h"

#include "model/ContentPath.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "platform/base/App.h"
#include "service/CacheService.h"
#include "zel/loader/FileCache.h"
#include "zel/loader/ResourceUrl.h"
#include "zel/util/RandomUtil.h"

namespace {

const QString Package = QStringLiteral("app:/");
const QString ClipEnding = QStringLiteral(".svg");

// Kept inside a function so that it exists from the first use, even if that is `setFurnisher`
// during the start of the program.
std::function<void(const Ref<ItemInfoEquipment>&, const Ref<Loader>&)>& furnisher() {
  static std::function<void(const Ref<ItemInfoEquipment>&, const Ref<Loader>&)> furnish;
  return furnish;
}

/// Paths come from the master tables and from other players. None may lead to another server.
bool isContentPath(const QString& path) {
  // "/icon/hat.svg" passes; "icon/hat.svg", "/icon/../hat.svg" and the empty path don't.
  return path.startsWith('/') && !path.contains("..") && !path.contains('\\');
}

/// For artists another address each time, so that nothing on the way answers with an old file.
QString fresh(const QString& path) {
  // An empty path stays empty, so it still counts as no picture. The number becomes part of the
  // cache key as well.
  if (!DebugConfig::resourceDevelopment || path.isEmpty()) return path;
  return path + "?" + QString::number(RandomUtil::generateInt(0, INT_MAX));
}

/// The file of the package that stands in for a path while artists try their work out, or none.
QString triedOut(QString path) {
  if (!DebugConfig::isDevelopment || !isContentPath(path)) return {};
  if (LoaderService::isTravelTestMode) {
    // "/travel/sea.svg" becomes "test_travel/sea.svg": the first slash goes because `Package`
    // already ends in one. Paths without that folder go on to the icon test below.
    path.replace("/travel/", "/test_travel/");
    if (path.contains("test_travel/")) return path.mid(1);
  }
  return LoaderService::isIconTestMode ? path.mid(1) : QString();
}

}  // namespace

Ref<Loader> LoaderService::createLoader(const Ref<ItemInfoEquipment>& equipment, bool noCache) {
  // The empty path makes `_createLoader` fail this loader.
  if (!equipment) return _createLoader({}, {});  // the catalogue lacks it
  QString path = equipment->swfPath();
  if (!path.startsWith(Package)) return _createLoader(fresh(path), equipment->typeName(), noCache);
  auto loader = make<Loader>();
  // Called before loading starts, so that what it attaches to the loader is there when the clip
  // arrives.
  if (furnisher()) furnisher()(equipment, loader);
  loader->load(path);
  return loader;
}

Ref<Loader> LoaderService::createDecoItemLoader(const ItemInfoDeco& deco, bool noCache) {
  return _createLoader(fresh(deco.swfPath()), deco.typeName(), noCache);
}

Ref<Loader> LoaderService::createCaseLoader(const ItemInfoCase& displayCase, bool noCache) {
  return _createLoader(fresh(displayCase.swfPath()), displayCase.typeName(), noCache);
}

Ref<Loader> LoaderService::createCharaLoader(const QString& name, bool noCache) {
  return _createLoader(fresh(contentPath("/item/chara/", name, ClipEnding)), "clothes", noCache);
}

Ref<Loader> LoaderService::createIconLoader(const QString& iconName, bool noCache) {
  QString folder =
      DebugConfig::isDevelopment && isIconTestMode ? Package + "item_icon/output/" : "/icon/";
  return _createLoader(contentPath(folder, iconName, ClipEnding), "icon", noCache);
}

bool LoaderService::hasIcon(const QString& iconName) {
  auto cache = $cache().getOrCreateCache("icon").as<FileCache>();
  // Asks the index under the same path that `createIconLoader` uses outside test mode. If the two
  // differ, this answers for the wrong key.
  return cache->getCacheIndex(contentPath("/icon/", iconName, ClipEnding));
}

Ref<Loader> LoaderService::createLoaderByWorkInfo(const WorkInfo& info, bool isCoop, bool noCache) {
  // The "3_" is the start of the file's name, not a folder of its own.
  QString folder = isCoop ? "/work_anime/3_" : "/work_anime/";
  return _createLoader(contentPath(folder, info.englishName, ClipEnding), "work", noCache);
}

Ref<Loader> LoaderService::createLoaderByTravelInfo(const TravelInfo& info, bool noCache) {
  return _createLoader(contentPath("/travel/", info.background, "_wide" + ClipEnding), "travel",
                       noCache);
}

Ref<Loader> LoaderService::createStampLoader(int stampId, bool noCache) {
  Ref<StampInfo> stamp = Master::getStampInfoById(stampId);
  // An unknown stamp leaves the path empty, and the loader fails.
  QString path = stamp ? contentPath("/stamp/", stamp->image, ClipEnding) : QString();
  return _createLoader(fresh(path), "stamp", noCache);
}

Ref<Loader> LoaderService::createCertIconLoader(const QString& iconName, double size) {
  auto loader = _createLoader(contentPath("/cert_icon/", iconName, ".png"), "url_image");
  // The listener hangs on the loader itself, so it takes a plain pointer. A `Ref` in there would
  // make the loader hold itself until it completes.
  loader->sigComplete.addOnce(loader.get(), [=, loader = loader.get()] {
    loader->setWidth(size);
    loader->setHeight(size);
  });
  return loader;
}

Ref<Loader> LoaderService::_createLoader(const QString& path, const QString& cacheTypeName,
                                         bool noCache) {
  auto loader = make<Loader>();
  // Must come before `isContentPath`, which turns "app:/" away for want of a leading slash.
  if (path.startsWith(Package)) {
    loader->load(path);
    return loader;
  }
  if (QString tried = triedOut(path); !tried.isEmpty()) {
    loader->load(Package + tried);
    return loader;
  }
  if (!isContentPath(path)) {
    loader->fail(Error(Error::Kind::Data, "there is no picture \"" + path + "\""));
    return loader;
  }
  Ref<Cache> cache = $cache().getOrCreateCache(cacheTypeName);
  // Those who draw want to see what they have just changed.
  auto kept = noCache || DebugConfig::isDevelopment ? std::nullopt : cache->get(path);
  if (!kept) {
    fetch(loader, path, noCache ? nullptr : cache);
    return loader;
  }
  loader->loadBytes(*kept, [=, this, loader = loader.get()](bool isGood) {
    if (isGood) return;
    // Kept bytes that can't be shown are thrown out before the new fetch, so if that fails too,
    // the next call doesn't meet them again.
    cache->remove(path);
    fetch(Ref(loader), path, cache);
  });
  return loader;
}

void LoaderService::fetch(const Ref<Loader>& loader, const QString& path, const Ref<Cache>& cache) {
  // The number stands for this one load. If the loader has been given something else by the time
  // the answer or the error comes, `isExpected` is false and it is dropped.
  int load = loader->expect();
  // In nobody's name: what arrives after its screen has gone is kept for the next time, and whoever
  // waits for the loader hears of its end even if the services are made anew meanwhile.
  ResourceUrl::loadByteArray(path).then(
      app(),
      [=](const QByteArray& bytes) {
        if (!loader->isExpected(load)) return;
        loader->loadBytes(bytes, [=](bool isGood) {
          // Bytes that can't be shown never get into the cache from here. With `noCache` there is
          // no cache to put them in.
          if (isGood && cache) cache->put(path, bytes);
        });
      },
      [=](const Error& error) {
        if (loader->isExpected(load)) loader->fail(error);
      });
}

void LoaderService::setFurnisher(
    std::function<void(const Ref<ItemInfoEquipment>&, const Ref<Loader>&)> furnish) {
  furnisher() = std::move(furnish);
}
