#pragma once

#include <QString>

/// The videos that players watch for a reward. There are none yet.
class RewardAdManager {
 public:
  RewardAdManager() = delete;

  static void preload() {}
  /// What the calls that claim a reward name as its cause.
  static inline QString lastRewardSource;
};
