#pragma once

#include "platform/clip/Clip.h"
#include "zel/core/ActorSprite.h"

/// "+5" that hops in once and then stays, until its owner removes it.
class GainClip : public StagedActor<Clip> {
 public:
  /// Beside a heart.
  static Ref<GainClip> createHappy(int value) { return create("add_happy_value", value); }
  /// For the gauges of levels.
  static Ref<GainClip> createExp(int value) { return create("add_atelier_exp_value", value); }

  void setValue(int value);

 private:
  static Ref<GainClip> create(const char* name, int value);
  void update(double delta) override;
};
