#pragma once

#include "service/activity/ActivityService.h"

/// The creature's jobs. The player's record has the one that it is at, as `work`; each call has
/// stored that, and applied its changes, before the caller hears of it.
class WorkService : public ActivityService {
 public:
  using Outcome = Future<WithChanges<Work>>;

  QString name() const override { return "work"; }

  Outcome startWork(const WorkInfo& workInfo);
  /// With one friend, which takes the petit friend badge. Friends may be null.
  Outcome startPetitCoopWork(const WorkInfo& workInfo, const Ref<UserData>& friend1);
  Outcome startCoopWork(const WorkInfo& workInfo, const Ref<UserData>& friend1,
                        const Ref<UserData>& friend2);

  /// The job is over, and waits to be completed.
  Signal<const Work&> sigEndWork;
  /// Brings the pay. The changes have the new `workRank`.
  Outcome completeWork();
  /// The extra pay for a video after the job. The source is that of the video that was watched.
  Outcome getRewardTolmi(const QString& lastRewardSource = {});

  Changes cancelWork();

  /// For whoever has changed the player's `work` himself.
  void updateWorkEndScheduler() { checkEnd(); }

 protected:
  std::optional<QDateTime> endDate() const override;
  Future<> fetch() override { return fetchInto(&UserData::work, "getWork"); }
  void tellEnd() override { sigEndWork.dispatch(Work(player().work)); }

 private:
  template <class T>
  Future<T> inSync(const RemoteCall<T>& remote);
  template <class... Friends>
  RemoteCall<WithChanges<Work>> start(const QString& method, const WorkInfo& job,
                                      const Friends&... friends);
};
