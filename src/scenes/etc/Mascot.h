#pragma once

#include "platform/art/Art.h"
#include "platform/clip/Clip.h"

/// The creature as it keeps the player company on a page of the menu.
namespace Mascot {

/// With its feet at the origin of that place.
inline void standAt(Container& place, const QString& action = "stop_front") {
  auto pomul = place.addChild(Art::make<Clip>("chara/pomul.svg"));
  pomul->gotoAndStop(action);
}

}  // namespace Mascot
