#pragma once

#include "model/UserData.h"

/// What a job brings the player as he stands.
// To come: the rest.
class WorkInfoUtil {
 public:
  WorkInfoUtil() = delete;

  static int getCurrentRank(const WorkInfo& info) {
    Ref<WorkRank> rank = UserData::viewer()->getWorkRank(info);
    return rank ? rank->getRank() : 1;
  }
  static int getCurrentSalary(const WorkInfo& info) {
    return info.calcSalary(getCurrentRank(info));
  }
};
