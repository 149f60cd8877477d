#pragma once

#include "model/player/PerPlayer.h"
#include "model/player/UserData.h"
#include "script/Script.h"

/// A job that has ended. Its pay is in the player's record already.
struct EndedJob {
  Work work;           // as it was before
  Work completedWork;  // with what a video would add
  Ref<ChangeValues> changeValues;
};

/// What a job has brought, as its creature tells it.
struct WorkPay {
  Work work;
  int salary = 0;
  int addFatigue = 0;  // a recovery shows as 10 at most
  int currentFatigue = 0;
  int addMile = 0, currentMile = 0;
  int addFriendPoint = 0, companionsFriendPoint = 0, currentFriendPoint = 0;

  /// The changes are in the player's record already.
  static WorkPay of(const Work& work, const ChangeValues& changes, const UserData& player) {
    bool hasPoints = changes.friendPoint.isChanged();
    return {.work = work,
            .salary = changes.tolmi.add,
            .addFatigue = std::max(changes.fatigue.add, -10),
            .currentFatigue = player.fatigue,
            .addMile = changes.mile.add,
            .currentMile = player.mile,
            .addFriendPoint = changes.friendPoint.add,
            .companionsFriendPoint = hasPoints ? changes.additional.toString().toInt() : 0,
            .currentFriendPoint = player.friendPoint};
  }
};

/// The creature comes home from a job. While one of the first three plays, the player's record has
/// the amounts from before, for it to count up (`HeldBackPay`).
class WorkReturnScripts {
 public:
  WorkReturnScripts() = delete;

  /// The one whose pay the player has yet to be told. Who breaks that off hears it from the
  /// beginning when he next comes home.
  static inline PerPlayer<std::optional<EndedJob>> endedJob;

  /// The player was there when it came.
  static Ref<Script> createReturnWorkScript(const WorkPay& pay);
  static Ref<Script> createReturnCoopWorkScript(const WorkPay& pay);
  /// It has been waiting for him.
  static Ref<Script> createFinishWorkScript(const WorkPay& pay);

  /// Offers more for a video.
  static Ref<Script> createAddSalaryScript(const Work& work);
  static Ref<Script> createWorkRankUpScript(const Ref<WorkInfo>& info, int rank);

 private:
  /// The little worker brings the pay, whether or not the player was there.
  static Ref<Script> createFinishKobitoWorkScript(const WorkPay& pay);
};
