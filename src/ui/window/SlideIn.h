#pragma once

#include "async/Tween.h"
#include "platform/display/Container.h"

/// How the windows that announce a reward come and go: they drop in from above with the sound of
/// money, and once they stand, a tap on the stage drops them out below. They take no touches, so
/// buttons under them keep working.
struct SlideIn {
  QPointF from;
  double restY = 130;
  double inSeconds = 0.3;
  Ease outEase = Ease::QuartIn;

  struct Steps {
    Future<> arrived;
    Future<> left;  // the window is removed and disposed of
  };
  Steps play(const Ref<Container>& container, const Ref<Container>& window) const;
};
