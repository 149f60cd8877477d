#pragma once

#include "async/Future.h"
#include "model/campaign/Campaign.h"
#include "platform/clip/Loader.h"

/// The pictures of collaborations. What has proved to be a picture stays on the device; with
/// `noCache` it is fetched anew, and not kept.
class CollabLoader {
 public:
  CollabLoader() = delete;

  static constexpr QSizeF BANNER{722, 180};

  /// Completes when the banner shows.
  static Future<Ref<Loader>> loadBanner(const CollabInfo& info, bool noCache = false);
  static Ref<Loader> createBannerLoader(const CollabInfo& info, bool noCache = false);
  static Ref<Loader> createOtherAppItemIconLoader(const CollabInfo& info,
                                                  const CollabOtherReward& reward,
                                                  bool noCache = false);
};
