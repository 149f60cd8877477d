#pragma once

#include "task/FutureTask.h"

class CofirnAdVideoPetitBadge;
class Scene;

/// Offers a petit friend badge for a video. Completes with true once a video that was watched to
/// its reward has closed, and with false when the player declines.
class AdVideoPetitBadgeTask : public FutureTask {
 public:
  /// `claim` is called as soon as the reward is earned.
  AdVideoPetitBadgeTask(Scene* scene, std::function<void()> claim);
  ~AdVideoPetitBadgeTask() override;

  Future<> onErrorByExecutor(const Error& error) override;

 protected:
  void run(const Value&) override;

 private:
  void watch();
  void setBusy(bool busy);
  void close(bool rewarded);

  Scene* scene_;
  std::function<void()> claim_;
  WeakRef<CofirnAdVideoPetitBadge> view_;
};
