#pragma once

#include "async/Future.h"
#include "platform/clip/Loader.h"

class MyRoomBanner;
class PartyEventInfo;
class RoomContest;
class Sound;
class UIInfo;

/// The pictures of screens that change with seasons and events. They come from the content server
/// and stay on the device; with `noCache` they are fetched anew, and not kept.
///
/// What the server doesn't have or can't send is null, and the screen goes on without it. Only a
/// picture of the game's own package fails its future.
class UiLoader {
 public:
  UiLoader() = delete;

  using Picture = Future<Ref<Loader>>;

  // Events.
  static Picture loadEventClearImage(const QString& name, bool noCache = false);
  static Picture loadEventLevelup(const QString& name, bool noCache = false);
  static Picture loadPartyName(const QString& name, bool noCache = false);
  static Picture loadPartyTopBg(const PartyEventInfo& eventInfo, bool noCache = false);
  static Picture loadContestTopBg(const RoomContest& contest, bool noCache = false);

  // The town in a season. Without a season there is nothing to load.
  static Picture loadShopBg(const Ref<UIInfo>& uiInfo, bool noCache = false);
  static Future<Ref<Sound>> loadShopBgm(const Ref<UIInfo>& uiInfo, bool noCache = false);
  /// At once; it fills itself. Null when the season has no banner.
  static Ref<Loader> getInfoBannerLoader(const Ref<UIInfo>& uiInfo, bool noCache = false);
  /// Never from the network, so that the town opens at once. A kept one that is broken fails, and
  /// is forgotten.
  static Picture loadMapFromCache(const Ref<UIInfo>& uiInfo);
  /// For the next visit.
  static Picture loadMapAndPutCache(const Ref<UIInfo>& uiInfo);

  // The banner in the home room.

  /// Loads the first one that is due, if any, and counts it as shown. After a failure it may be
  /// called again.
  static void preloadMyRoomBanner(bool noCache = false);
  static bool isLoadingMyRoomBanner();
  static inline Signal<const Ref<Loader>&> sigCompleteLoadMyRoomBanner;
  /// Its picture once that has come, else null.
  static const Ref<Loader>& myRoomBanner();
  static const Ref<MyRoomBanner>& currentMyRoomBanner();
  /// Forgets it, and those who wait for it.
  static void resetMyRoomBanner();
};
