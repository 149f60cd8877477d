#pragma once

#include <QString>

class Campaign;
class UserData;
class WorkInfo;

/// What the list of jobs promises for one of them.
class WorkOffer {
 public:
  WorkOffer() = delete;

  struct Salary {
    int amount;
    bool isRaised;  // by the campaign
    bool operator==(const Salary&) const = default;
  };
  /// With the player's badge and the campaign, if there is one.
  static Salary salary(int atRank, const UserData& player, const Campaign* campaign);

  struct Period {
    bool canGo = true;
    QString caption;  // when it begins, or how often it was done today
    QString alert;    // when it begins, where the caption is taken
    bool operator==(const Period&) const = default;
  };
  /// By the game's date.
  static Period period(const WorkInfo& job, int doneToday);
};
