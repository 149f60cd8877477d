#include "script/EatSpecial.h"

#include "platform/art/Art.h"

namespace {
const bool knowsEatSpecial = Art::addClass<EatSpecial>("EatSpecial");
}

/// In every frame, since the places come and go.
void EatSpecial::update(double) {
  for (int number = 0; const Ref<Node>& part : parts_) {
    auto place = body()->find<Container>("choco" + QString::number(++number));
    if (!place || !part || part->parent() == place.get()) continue;
    place->removeAllChildren();
    place->addChild(part);
  }
}
