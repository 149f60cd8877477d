#pragma once

#include "helper/ad/VideoOfferTask.h"

class Container;
class Scene;
class TmButton;

/// A window that offers something for a video. It ends with true when the video has been watched
/// and closed, and with false when the player would rather not. The reward is claimed as soon as it
/// is earned; whoever started the task waits for that call afterwards.
class TravelVideoOfferTask : public VideoOfferTask {
 public:
  /// Null until the reward is earned.
  const AnyFuture& claim() const { return claim_; }

 protected:
  TravelVideoOfferTask(Scene& scene, const char* rewardName)
      : VideoOfferTask(rewardName), scene_(scene) {
    locksBarWhileBusy_ = true;
  }

  /// With a "btnWatch" and a "btnCancel".
  virtual Ref<Container> createWindow() const = 0;
  virtual AnyFuture claimReward() = 0;

  void run(const Value& input) final;

 private:
  void onRewarded(const PlayResult& result) override;

  Scene& scene_;
  AnyFuture claim_;
};

class AdVideoFreeTravelTask : public TravelVideoOfferTask {
 public:
  explicit AdVideoFreeTravelTask(Scene& scene) : TravelVideoOfferTask(scene, "FREE_TRAVEL") {}

 protected:
  Ref<Container> createWindow() const override;
  AnyFuture claimReward() override;
};

class AdVideoGiftShuffleTask : public TravelVideoOfferTask {
 public:
  explicit AdVideoGiftShuffleTask(Scene& scene) : TravelVideoOfferTask(scene, "GIFT_SHUFFLE") {}

 protected:
  Ref<Container> createWindow() const override;
  AnyFuture claimReward() override;
};
