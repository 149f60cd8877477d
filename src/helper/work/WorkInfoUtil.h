/*
 * Looks up the viewer's rank in a job to work out his pay, and filters the available jobs by his
 * fatigue.
 */
#pragma once

#include "helper/work/WorkHelper.h"

/// What a job brings the player as he stands.
class WorkInfoUtil {
 public:
  WorkInfoUtil() = delete;

  static QString getIconClassName(const WorkInfo& info) { return "icon_work_" + info.englishName; }

  static std::vector<Ref<WorkInfo>> findCurrentEnableWorks() {
    auto works = Master::findAvailableWorkInfo();
    std::erase_if(works,
                  [](const Ref<WorkInfo>& info) { return !WorkHelper::enableGoWork(*info); });
    return works;
  }

  static int getCurrentRank(const WorkInfo& info) {
    Ref<WorkRank> rank = UserData::viewer()->getWorkRank(info);
    // Without a rank record the job counts as rank 1, so it has a salary before it was ever done.
    return rank ? rank->getRank() : 1;
  }
  static int getCurrentSalary(const WorkInfo& info) {
    return info.calcSalary(getCurrentRank(info));
  }
};
