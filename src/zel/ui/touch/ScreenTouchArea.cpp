/*
 * Provides one shared area that takes its size from the screen's cover rectangle.
 */
#include "zel/ui/touch/ScreenTouchArea.h"

#include "zel/screen/ScreenResolutionUtil.h"

const Ref<TouchArea>& ScreenTouchArea::instance() {
  // Made at the first call and never deleted, so it outlasts other static objects at exit.
  static const auto* shared = new Ref<TouchArea>(make<ScreenTouchArea>());
  return *shared;
}

void ScreenTouchArea::measure() {
  QRectF screen = ScreenResolutionUtil::getCoverRect();
  // Cut toward zero, as in the constructor: 640.7 becomes 640.
  rect = {double(int(screen.x())), double(int(screen.y())), double(int(screen.width())),
          double(int(screen.height()))};
}
