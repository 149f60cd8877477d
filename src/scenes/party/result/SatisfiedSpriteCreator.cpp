/*
 * Picks the drawing by the grade in its name, so 3 gives SatisfiedText3.
 */
#include "scenes/party/result/SatisfiedSpriteCreator.h"

#include "platform/art/Art.h"

Ref<Container> SatisfiedSpriteCreator::create(int satisfied) {
  if (satisfied < 0 || satisfied > 5) return nullptr;
  return Art::make("party/result/satisfied.svg#SatisfiedText" + QString::number(satisfied));
}
