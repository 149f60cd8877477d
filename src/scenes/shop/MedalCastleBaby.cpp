/*
 * Steers the clip by its frame numbers: update stops it at the end of the resting part and hands
 * the end of the other two to repeat.
 */
#include "scenes/shop/MedalCastleBaby.h"

#include "platform/art/Art.h"

namespace {
const bool knowsMedalCastleBaby = Art::addClass<MedalCastleBaby>("MedalCastleBaby");
}

Ref<MedalCastleBaby> MedalCastleBaby::create() {
  return Art::make<MedalCastleBaby>("shop/medal_castle_baby_pomul.svg");
}

void MedalCastleBaby::update(double) {
  constexpr int EndOfNormal = 5, EndOfJoy = 23, EndOfBoo = 28;
  if (currentFrame() == EndOfNormal) stop();
  if (currentFrame() == EndOfJoy) repeat("yorokobi", 6);
  if (currentFrame() == EndOfBoo) repeat("boo", 9);
}

void MedalCastleBaby::repeat(const QString& label, int times) {
  // Counts the returns, not the runs: with times at 6, cnt_ from 0 to 5 goes back, so the part
  // plays seven times.
  if (cnt_++ < times) return gotoAndPlay(label);
  cnt_ = 0;
  gotoAndPlay("normal");
}
