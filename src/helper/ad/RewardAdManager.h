#pragma once

/// The videos that players watch for a reward. There are none yet.
class RewardAdManager {
 public:
  RewardAdManager() = delete;

  static void preload() {}
};
