#pragma once

#include "model/Master.h"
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
  /// Over the jobs that are open now.
  static int getTotalWorkCount() {
    int sum = 0;
    for (const Ref<WorkInfo>& info : Master::findAvailableWorkInfo()) sum += currentCount(*info);
    return sum;
  }
  /// The creature isn't too tired for it.
  static bool enableGoWork(const WorkInfo& info) {
    return info.getAddFatigue() + UserData::viewer()->fatigue <= 100;
  }
  /// How often it has yet to be done for the highest rank.
  static int restMasterCount(const WorkInfo& info) {
    if (info.rankUpNeedCounts.empty()) return 0;
    return std::max(info.rankUpNeedCounts.back() - currentCount(info), 0);
  }
};
