/*
 * Moves a window vertically and takes the touch areas from its TmButtons while it moves.
 */
#include "ui/window/WindowSlide.h"

#include "zel/ui/component/TmButton.h"
#include "zel/util/DisplayObjectContainerUtil.h"

Future<> WindowSlide::in(Container& window, double seconds, double toY, Ease ease) {
  // Coming in is the same move as going out, which takes the touches away; here they return on
  // arrival.
  return out(window, seconds, toY, ease).then(&window, [&window] { setTouchable(window, true); });
}

Future<> WindowSlide::out(Container& window, double seconds, double toY, Ease ease) {
  setTouchable(window, false);
  return Tween::to(&window, seconds, {.y = toY}, ease)->done();
}

void WindowSlide::setTouchable(Container& window, bool touchable) {
  for (auto& button : DisplayObjectContainerUtil::getAllChildrenRecursive<TmButton>(window)) {
    touchable ? button->refreshTouchArea() : button->removeTouchArea();
  }
}
