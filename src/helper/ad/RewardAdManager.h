#pragma once

#include "helper/ad/PlayResult.h"

class RewardAd;

/// Decides which ad plays. The server gives each unit of the network a weight; they are tried in
/// an order drawn by those, and the first that has an ad plays. Futures fail with an `AdError`.
///
/// An `asker` who is disposed of has given up: no ad comes up for him afterwards. Offers don't come
/// here, but to `AdVideoUtil`.
class RewardAdManager {
 public:
  RewardAdManager() = delete;

  using Candidates = std::vector<Ref<RewardAd>>;

  /// A video on a quick network, with an interstitial for want of one; on a slow network an
  /// interstitial at once; and nothing when the network doesn't answer.
  static Future<PlayResult> playVideoOrInterstitial(Object* asker);
  static Future<PlayResult> playVideos(Object* asker);
  /// Loads a video ahead.
  static void preload();

  /// The unit that it finds is the one that plays next.
  static Future<Ref<RewardAd>> preloadInterstitial();
  static Future<PlayResult> playInterstitial(Object* asker);

  /// What the calls that claim a reward name as its cause. No unit names itself here: it is null.
  static inline PerProgram<QString> lastRewardSource;

  /// The order of the videos. Which take part, and their weights, is settled once.
  static Candidates getVideoCandidate(bool forceReshuffle = false);
  /// Of an id such as "rv_all", on this kind of device.
  static int getWeight(const QString& adType);
};
