#pragma once

#include "platform/clip/Loader.h"
#include "service/AbstractService.h"

class Cache;
class ItemInfoCase;
class ItemInfoDeco;
class ItemInfoEquipment;
class TravelInfo;
class WorkInfo;

/// Brings the looks of things from the content server: clothes, furniture, characters, icons. Each
/// call gives a new loader at once, to be put in its place; what it shows follows. Whatever came
/// once stays on the device, in the cache of its kind (`CacheService`).
///
///     addChild($loader().createIconLoader(item->iconName()));
///
/// With `noCache` it is fetched anew, and not kept. Paths that begin with "app:/" are files of the
/// package. What has no picture fails, like one that the server doesn't have.
class LoaderService : public AbstractService {
 public:
  Ref<Loader> createLoader(const Ref<ItemInfoEquipment>& equipment, bool noCache = false);
  Ref<Loader> createDecoItemLoader(const ItemInfoDeco& deco, bool noCache = false);
  Ref<Loader> createCaseLoader(const ItemInfoCase& displayCase, bool noCache = false);
  Ref<Loader> createCharaLoader(const QString& name, bool noCache = false);
  Ref<Loader> createIconLoader(const QString& iconName, bool noCache = false);
  Ref<Loader> createLoaderByWorkInfo(const WorkInfo& info, bool isCoop, bool noCache = false);
  Ref<Loader> createLoaderByTravelInfo(const TravelInfo& info, bool noCache = false);
  Ref<Loader> createStampLoader(int stampId, bool noCache = false);
  /// A square of that size once it's there.
  Ref<Loader> createCertIconLoader(const QString& iconName, double size);

  /// Whether that icon would come from the device, without asking the server.
  bool hasIcon(const QString& iconName);

  Ref<Loader> createLoaderByUrl(const QString& path, bool noCache = false) {
    return _createLoader(path, "loader", noCache);
  }
  /// A file of the package by its name there.
  Ref<Loader> createLoaderByFile(const QString& file, const QString& typeName) {
    return _createLoader("app:/" + file, typeName, true);
  }

  /// Any path, kept in the cache of that name.
  Ref<Loader> _createLoader(const QString& path, const QString& cacheTypeName,
                            bool noCache = false);
  /// Another one that shows the same; the first must be complete.
  static Ref<Loader> duplicate(const Ref<Loader>& loader) { return loader->copy(); }

  /// Furniture that needs more than its clip, such as a tree with ornaments, gets it here.
  static void setFurnisher(
      std::function<void(const Ref<ItemInfoEquipment>&, const Ref<Loader>&)> furnish);

  // For those who draw the game's art. Development builds alone.

  static inline bool isIconTestMode = false;    // icons from the package's "item_icon/output/"
  static inline bool isTravelTestMode = false;  // outings from "test_travel/"

 private:
  void fetch(const Ref<Loader>& loader, const QString& path, const Ref<Cache>& cache);
};
