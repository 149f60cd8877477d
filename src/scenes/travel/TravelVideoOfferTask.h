#pragma once

#include "task/FutureTask.h"

class Container;
class Scene;
class TmButton;

/// A window that offers something for a video. It ends with true when the video has been watched
/// and closed, and with false when the player would rather not. The reward is claimed as soon as it
/// is earned; whoever started the task waits for that call afterwards.
class TravelVideoOfferTask : public FutureTask {
 public:
  /// Null until the reward is earned.
  const AnyFuture& claim() const { return claim_; }

  Future<> onErrorByExecutor(const Error& error) override;

 protected:
  TravelVideoOfferTask(Scene& scene, const char* rewardName)
      : scene_(scene), rewardName_(rewardName) {}

  /// With a "btnWatch" and a "btnCancel".
  virtual Ref<Container> createWindow() const = 0;
  virtual AnyFuture claimReward() = 0;

  void run(const Value& input) final;

 private:
  void watch();
  void setBusy(bool busy);
  void close(bool isRewarded);

  Scene& scene_;
  const char* rewardName_;
  Container* window_ = nullptr;  // with which the task ends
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
