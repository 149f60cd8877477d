#pragma once

#include "platform/clip/Clip.h"
#include "zel/core/ActorSprite.h"

/// The creature in the meadow of the title: it strolls a little, hops, and looks at the player.
class TitlePomul : public ActorSprite {
 public:
  void play();
  void stop();

 protected:
  void setUp() override;

 private:
  void live(double delta);
  void begin(int step);

  Ref<Clip> clip_;
  int step_ = 0;
};
