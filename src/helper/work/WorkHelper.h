#pragma once

#include "model/Master.h"
#include "model/player/UserData.h"

/// How far the player has come in a job.
class WorkHelper {
 public:
  WorkHelper() = delete;

  /// How often it has to be done for the highest rank; 0 when the table doesn't say.
  static int masterCount(const WorkInfo& info) {
    bool isListed = info.maxRank >= 1 && info.maxRank <= std::ssize(info.rankUpNeedCounts);
    return isListed ? info.rankUpNeedCounts[info.maxRank - 1] : 0;
  }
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
    return std::max(masterCount(info) - currentCount(info), 0);
  }
};
