#pragma once

#include "helper/ad/VideoOfferTask.h"

class Scene;

/// Offers a petit friend badge for a video. Completes with true once a video that was watched to
/// its reward has closed, and with false when the player declines.
class AdVideoPetitBadgeTask : public VideoOfferTask {
 public:
  /// `claim` is called as soon as the reward is earned.
  AdVideoPetitBadgeTask(Scene* scene, std::function<void()> claim);
  ~AdVideoPetitBadgeTask() override;

 protected:
  void run(const Value&) override;

 private:
  void onRewarded(const PlayResult& result) override;

  Scene* scene_;
  std::function<void()> claim_;
};
