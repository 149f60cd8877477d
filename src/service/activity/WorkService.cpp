/*
 * Starts, completes and cancels the player's job on the server and keeps `work`, the job ranks,
 * the daily counters and the petit friend badge in step with the answers. Starts share one
 * template, and each call goes through `inSync`. Completing and cancelling write `work` in their
 * own steps, because there the order of the changes matters.
 */
#include "service/activity/WorkService.h"

#include "quorbi/model/Errors.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

template <class T>
Future<T> WorkService::inSync(const RemoteCall<T>& remote) {
  return resyncing(remote, &UserData::work,
                   {Errors::NOT_WORKING, Errors::WORKING, Errors::NOT_WORK_ENDED,
                    Errors::WORK_ENDED, Errors::ALREADY_REWARDED});
}

template <class... Friends>
RemoteCall<WorkService::WithChanges<Work>> WorkService::start(const QString& method,
                                                              const WorkInfo& job,
                                                              const Friends&... friends) {
  // The pack sends one id for each friend after the job's id: none for `startWork`, one for the
  // petit job, two for the coop job.
  return changeOnce(&UserData::work, method, job.id, idOf(friends)...).apply([this] {
    checkEnd();
  });
}

WorkService::Outcome WorkService::startWork(const WorkInfo& workInfo) {
  return inSync(start("startWork2", workInfo));
}

WorkService::Outcome WorkService::startPetitCoopWork(const WorkInfo& workInfo,
                                                     const Ref<UserData>& friend1) {
  // The badge goes only with the answer, so a refused start keeps it.
  return inSync(start("startPetitCoopWork", workInfo, friend1).apply([] {
    player().enablePetitFriendBadge = false;
  }));
}

WorkService::Outcome WorkService::startCoopWork(const WorkInfo& workInfo,
                                                const Ref<UserData>& friend1,
                                                const Ref<UserData>& friend2) {
  return inSync(start("startCoopWork2", workInfo, friend1, friend2));
}

WorkService::Outcome WorkService::completeWork() {
  // `asked` is the time at which the call is built, to be compared with the time of the answer.
  auto store = [asked = GameClock::now()](const Work& work, const Ref<ChangeValues>& changes) {
    if (const Ref<WorkRank>& rank = changes->workRank) {
      // A reference, so that the counter is changed in the player's record and not in a copy.
      DailyCounters& today = player().dailyWorkCounters;
      // The answer may come on the next day, which begins without it.
      if (rank->dailyCount != 0 && DateUtil::isSameDay(asked, GameClock::now(), today.resetHour)) {
        today.setCounter(rank->workInfoId, rank->dailyCount);
      }
      // The rank is stored whatever the day, since only the daily count expires. Asked just before
      // the reset and answered just after, the counter stays untouched but the rank is new.
      player().workRanks[rank->workInfoId] = rank;
    }
    player().work = work;
    applyChanges(changes);
  };
  return inSync(once<WithChanges<Work>>("completeWork2").apply(store));
}

WorkService::Outcome WorkService::getRewardTolmi(const QString& lastRewardSource) {
  return inSync(changeOnce(&UserData::work, "getRewardTolmi", lastRewardSource));
}

WorkService::Changes WorkService::cancelWork() {
  // `petitCoop` must be read before the call, as the next line wipes the job that has it.
  auto store = [this, wasPetit = player().work.petitCoop](const Ref<ChangeValues>& changes) {
    player().work = {};
    applyChanges(changes);
    if (wasPetit) player().enablePetitFriendBadge = true;
    // Comes last, when the record no longer has a job and `endDate` gives nothing.
    checkEnd();
  };
  return inSync(once<Ref<ChangeValues>>("cancelWork").apply(store));
}

std::optional<QDateTime> WorkService::endDate() const {
  return player().isWorking() ? std::optional(player().work.endDate) : std::nullopt;
}
