#pragma once

#include "task/FutureTask.h"

class Container;
class Scene;
struct PlayResult;

/// A window that offers something for a video, and stays until the player has got it or would
/// rather not. Its buttons are off from his yes until the task offers again.
class VideoOfferTask : public FutureTask {
 protected:
  /// The name is the reward's in the analytics.
  explicit VideoOfferTask(const char* rewardName) : rewardName_(rewardName) {}

  /// Shows a view that has a "btnWatch" and a "btnCancel". The task ends with it.
  void offer(Scene& scene, const Ref<Container>& view);
  /// The reward is earned; the video may still be open.
  virtual void onRewarded(const PlayResult& result) = 0;
  /// A video that earned nothing has closed.
  virtual void onMissed() { setBusy(false); }
  virtual void onDeclined() { close(false); }

  void setBusy(bool busy);
  void close(const Value& result = nullptr);
  Container& view() const { return *view_; }

  bool locksBarWhileBusy_ = false;

 private:
  void watch();

  const char* rewardName_;
  Container* view_ = nullptr;
};
