/*
 * Places the words at a fixed spot and lets them grow from nothing with a bounce.
 */
#include "scenes/room/EffectLevelup.h"

#include "async/Tween.h"
#include "platform/art/Art.h"

void EffectLevelup::setUp() {
  MSprite::setUp();
  setPosition(427, 180);
  auto words = addChild(Art::make("chara/text_levelup.svg"));
  words->setScale(0);
  Tween::to(words.get(), 0.8, {.scaleX = 1, .scaleY = 1}, Ease::BounceOut);
}
