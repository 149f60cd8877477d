#pragma once

#include "helper/ad/PlayResult.h"
#include "platform/base/Signal.h"

class ChangeValues;
class MiniKurage;
class Scene;

/// The one way to a reward for a video. An offer disables its button, and claims the reward as soon
/// as it is earned; it shows it when its own scene is back:
///
///     AdVideoUtil::playIncentiveAd().then(this, [this](const PlayResult& result) {
///       if (result.rewarded) claim_ = $userData().freeTolmi();  // the video may still be playing
///       result.onCloseAd.then(this, [this](bool rewarded) { rewarded ? show() : enable(); });
///     });
///
/// Tests choose what becomes of the video with `PracticeAds::setOutcome`.
class AdVideoUtil {
 public:
  AdVideoUtil() = delete;

  /// Covers the running scene while the video plays, and tells the player whatever goes wrong; the
  /// future never fails. With `allowNoFill` he is rewarded when there is no ad to show, and with
  /// `allowFail` other failures pass without a word. Who has bought the ads away is rewarded at
  /// once.
  static Future<PlayResult> playIncentiveAd(bool allowFail = false, bool allowNoFill = true);

  /// The window that told of a failed video has gone.
  static inline Signal<> sigHideAdVideoErrorWindow;
  /// The player has closed a video before its reward.
  static inline Signal<> sigCancelAdVideo;

  /// Waits for the K-money of a video under the busy screen, and sends the jellyfish away that
  /// brought it, if one did. Never fails.
  static Future<> getReward(const Ref<MiniKurage>& kurage, const Future<Ref<ChangeValues>>& call);
  /// Waits for the extra salary of a video and shows it; completes when the player has seen it.
  /// When the call fails he is told, and the future fails.
  static Future<> getRewardTolmiAfterWork(const Ref<Scene>& scene,
                                          const Future<Ref<ChangeValues>>& call);

  /// The player is far enough for the small jellyfish, and hasn't hidden them.
  static bool enableMiniKurage();
};
