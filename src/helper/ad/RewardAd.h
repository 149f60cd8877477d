#pragma once

#include "helper/ad/PlayResult.h"

/// A unit of the network that can earn the player a reward. Its futures fail with an `AdError`.
class RewardAd : public Object {
 public:
  /// The pattern is one of `AdmobUnitIds`.
  explicit RewardAd(QString pattern) : pattern(std::move(pattern)) {}
  const QString pattern;

  virtual QString sourceName() const = 0;
  /// Loads first. Nothing comes up once the one who asks has been disposed of.
  virtual Future<PlayResult> play(Object* asker) = 0;
  virtual Future<> preload() = 0;
};

/// The music pauses while it plays.
class AdmobRewardVideoAd : public RewardAd {
 public:
  using RewardAd::RewardAd;
  QString sourceName() const override { return "AdmobRewardVideoAd"; }
  Future<PlayResult> play(Object* asker) override;
  Future<> preload() override;
};

/// Whoever has been shown one is rewarded.
class AdmobInterstitialAd : public RewardAd {
 public:
  using RewardAd::RewardAd;
  QString sourceName() const override { return "AdmobInterstitialAd"; }
  Future<PlayResult> play(Object* asker) override;
  Future<> preload() override;
};
