/*
 * Stands a clip at the start of the way and slides it along with the percentage.
 */
#include "scenes/common/LoadingSceneView.h"

#include "async/Tween.h"

namespace {
constexpr double Start = 230, Length = 500, Ground = 396;
}

void LoadingSceneView::setUp() {
  ViewOf::setUp();
  pomul_ = addChild(Art::make<Clip>("chara/pomul.svg"));
  pomul_->setPosition(Start, Ground);
  pomul_->gotoAndStop("walk_right");
}

void LoadingSceneView::walkTo(int percent) {
  // Half way, at 50 percent, x is 230 + 250 = 480.
  double x = Start + Length * percent / 100;
  // Two walks at once would pull at the same x.
  if (walk_) walk_->stop();
  walk_ = Tween::to(pomul_.get(), 0.4, {.x = x});
}
