#pragma once

#include "platform/clip/Clip.h"
#include "zel/core/ActorSprite.h"

/// The baby on the throne of the medal castle. Sent to "yorokobi" or "boo", it does that a few
/// times and then rests again.
class MedalCastleBaby : public StagedActor<Clip> {
 public:
  static Ref<MedalCastleBaby> create();

 private:
  void update(double delta) override;
  void repeat(const QString& label, int times);

  int cnt_ = 0;
};
