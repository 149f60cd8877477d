#pragma once

#include "model/UserData.h"

/// How far the player has come in a job.
// To come: the rest.
class WorkHelper {
 public:
  WorkHelper() = delete;

  static int currentCount(const WorkInfo& info) {
    Ref<WorkRank> rank = UserData::viewer()->getWorkRank(info);
    return rank ? rank->count : 0;
  }
  /// How often it has yet to be done for the highest rank.
  static int restMasterCount(const WorkInfo& info) {
    if (info.rankUpNeedCounts.empty()) return 0;
    return std::max(info.rankUpNeedCounts.back() - currentCount(info), 0);
  }
};
