/*
 * Builds content paths for seasonal and event artwork, loads it through the `ui` cache and turns a
 * failed download into null, so that screens needn't handle the error. Names that begin with
 * `app:/` skip the server path and that softening. The town map is split in two: one method reads
 * only what the cache holds, the other fetches it for later. The home room's banner is the one
 * piece with state, kept in a single shared record that preloading fills and resetting clears.
 */
#include "util/UiLoader.h"

#include "async/Futures.h"
#include "model/ContentPath.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfo.h"
#include "model/player/ClientStatus.h"
#include "service/CacheService.h"
#include "service/LoaderService.h"
#include "util/FutureCreator.h"
#include "zel/loader/SoundLoader.h"
#include "zel/time/GameClock.h"

namespace {

const QString UiCache = QStringLiteral("ui");

bool isInPackage(const QString& name) {
  return name.startsWith("app:/");
}

// The suffix is added only where it's missing: for the folder "party", both "summer" and
// "summer.svg" end in one ".svg".
QString uiPath(const char* folder, const QString& name) {
  return contentPath("/ui/" + QString(folder) + "/", name, name.endsWith(".svg") ? "" : ".svg");
}

Ref<Loader> uiLoader(const char* folder, const QString& name, bool noCache) {
  return $loader()._createLoader(uiPath(folder, name), UiCache, noCache);
}

UiLoader::Picture uiPicture(const char* folder, const QString& name, bool noCache) {
  return FutureCreator::returnNullAtError(FutureCreator::loader(uiLoader(folder, name, noCache)));
}

UiLoader::Picture packagedPicture(const QString& name) {
  return FutureCreator::loader($loader()._createLoader(name, UiCache));
}

UiLoader::Picture noPicture() {
  return Futures::success(Ref<Loader>());
}

struct HomeBanner : Object {
  Ref<MyRoomBanner> info;
  Ref<Loader> picture;
  bool isLoading = false;
};

// One record for the whole program, so callbacks may hold a plain reference to it. The holder is
// made on first use and never deleted.
HomeBanner& homeBanner() {
  static auto* banner = new PerProgram<Ref<HomeBanner>>(make<HomeBanner>());
  return **banner;
}

}  // namespace

UiLoader::Picture UiLoader::loadEventClearImage(const QString& name, bool noCache) {
  return uiPicture("event_clear", name, noCache);
}

UiLoader::Picture UiLoader::loadEventLevelup(const QString& name, bool noCache) {
  return uiPicture("event_levelup", name, noCache);
}

UiLoader::Picture UiLoader::loadPartyName(const QString& name, bool noCache) {
  return uiPicture("party_name", name, noCache);
}

UiLoader::Picture UiLoader::loadPartyTopBg(const PartyEventInfo& eventInfo, bool noCache) {
  return uiPicture("party", eventInfo.filename, noCache);
}

UiLoader::Picture UiLoader::loadContestTopBg(const RoomContest& contest, bool noCache) {
  return uiPicture("room_contest", contest.logoName, noCache);
}

UiLoader::Picture UiLoader::loadShopBg(const Ref<UIInfo>& uiInfo, bool noCache) {
  if (!uiInfo || uiInfo->shopBg.isEmpty()) return noPicture();
  if (isInPackage(uiInfo->shopBg)) return packagedPicture(uiInfo->shopBg);
  return uiPicture("shop_bg", uiInfo->shopBg, noCache);
}

// Unlike the pictures, the name goes to `SoundLoader` as it stands, without a folder or suffix
// from `uiPath`.
Future<Ref<Sound>> UiLoader::loadShopBgm(const Ref<UIInfo>& uiInfo, bool noCache) {
  if (!uiInfo || uiInfo->shopBgm.isEmpty()) return Futures::success(Ref<Sound>());
  return FutureCreator::returnNullAtError(SoundLoader::load(uiInfo->shopBgm, noCache));
}

// Hands out the loader itself rather than a future, so nothing here turns a failure into null;
// whoever takes it must watch for that.
Ref<Loader> UiLoader::getInfoBannerLoader(const Ref<UIInfo>& uiInfo, bool noCache) {
  if (!uiInfo || !uiInfo->hasInfoBanner()) return nullptr;
  return uiLoader("banner", uiInfo->infoBanner, noCache);
}

UiLoader::Picture UiLoader::loadMapFromCache(const Ref<UIInfo>& uiInfo) {
  if (!uiInfo || uiInfo->mapBg.isEmpty()) return noPicture();
  if (isInPackage(uiInfo->mapBg)) return packagedPicture(uiInfo->mapBg);
  // Must be built just as `loadMapAndPutCache` builds it, since the path is the key of the lookup.
  QString path = uiPath("map", uiInfo->mapBg);
  Ref<Cache> cache = $cache().getOrCreateCache(UiCache);
  auto kept = cache->get(path);
  if (!kept) return noPicture();
  auto loader = make<Loader>();
  // The bytes are decoded later, hence the copies of `cache` and `path`. Removing a broken entry
  // lets the next visit find nothing, instead of failing again.
  loader->loadBytes(*kept, [=](bool isGood) {
    if (!isGood) cache->remove(path);
  });
  return FutureCreator::loader(loader);
}

UiLoader::Picture UiLoader::loadMapAndPutCache(const Ref<UIInfo>& uiInfo) {
  if (!uiInfo || uiInfo->mapBg.isEmpty() || isInPackage(uiInfo->mapBg)) return noPicture();
  return uiPicture("map", uiInfo->mapBg, /*noCache=*/false);
}

// The count goes up before the picture is there and comes down again on failure. With a
// `showLimit` of 3 and 2 showings so far, the banner is due and the count becomes 3; if the load
// fails it is 2 again, and the banner is still due.
void UiLoader::preloadMyRoomBanner(bool noCache) {
  const auto& all = Master::noticeInfoManager()->myRoomBannerList;
  auto due = std::ranges::find_if(all, [](const Ref<MyRoomBanner>& info) {
    // This time will count, too.
    int shown = ClientStatus::instance().getMyRoomBannerCount(info->id);
    return info->isNeedShow(GameClock::now()) && shown < info->showLimit;
  });
  if (due == all.end()) return;

  HomeBanner& banner = homeBanner();
  // Must come before the fields change: an old callback would put its picture beside the new
  // `info`, or take a showing from the wrong id.
  banner.dropCallbacks();  // of a load that is still under way
  banner.info = *due;
  banner.picture = nullptr;
  banner.isLoading = true;
  ClientStatus::instance().incrementMyRoomBannerCount(banner.info->id);
  uiPicture("my_room_banner", banner.info->swf, noCache)
      .then(&banner, [&banner](const Ref<Loader>& picture) {
        // Both fields are set before the signal goes out, so listeners that ask
        // `isLoadingMyRoomBanner` or `myRoomBanner` get the new state.
        banner.isLoading = false;
        banner.picture = picture;
        if (picture) return sigCompleteLoadMyRoomBanner.dispatch(picture);
        // What the player never saw doesn't use up the times that it may be shown.
        --ClientStatus::instance().myRoomBannerCounts[banner.info->id];
      });
}

bool UiLoader::isLoadingMyRoomBanner() {
  return homeBanner().isLoading;
}

const Ref<Loader>& UiLoader::myRoomBanner() {
  return homeBanner().picture;
}

const Ref<MyRoomBanner>& UiLoader::currentMyRoomBanner() {
  return homeBanner().info;
}

void UiLoader::resetMyRoomBanner() {
  HomeBanner& banner = homeBanner();
  banner.dropCallbacks();
  banner.isLoading = false;
  // The record lets go of the picture before it is unloaded, so `myRoomBanner` can't hand out an
  // unloaded one.
  if (auto picture = std::exchange(banner.picture, nullptr)) picture->unload();
  sigCompleteLoadMyRoomBanner.removeAll();
}
