#include "zel/display/TransparentTouchButton.h"

#include "platform/display/Shape.h"
#include "zel/display/LayoutConst.h"

namespace {

Ref<Node> pane(int width, int height, const TransparentTouchButton::Options& options) {
  auto shape = make<Shape>();
  int moreWidth = options.fillOutScreen ? 600 : 0, moreHeight = options.fillOutScreen ? 400 : 0;
  shape->fill(options.color, options.alpha).rect(0, 0, width + moreWidth, height + moreHeight);
  return shape;
}

}  // namespace

const TransparentTouchButton::Options TransparentTouchButton::Defaults;

TransparentTouchButton::TransparentTouchButton(int width, int height, const Options& options)
    : TouchButton(pane(width, height, options), nullptr, 0, 0), autoRemove_(options.autoRemove) {
  touchPriority = options.touchPriority;
  if (options.fillOutScreen) setPosition(-300, -200);
}

Ref<TransparentTouchButton> TransparentTouchButton::createStageSizeTransparentTouchButton(
    Options options) {
  options.fillOutScreen = true;
  return make<TransparentTouchButton>(LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT,
                                      options);
}

Ref<TransparentTouchButton> TransparentTouchButton::createPane(double darkness, int touchPriority) {
  return createStageSizeTransparentTouchButton(
      {.autoRemove = false, .alpha = darkness, .touchPriority = touchPriority});
}

void TransparentTouchButton::setUp() {
  TouchButton::setUp();
  // Before all others, who may want to put it up again.
  if (autoRemove_) sigTouch.add(this, &TransparentTouchButton::leave);
}

void TransparentTouchButton::leave() {
  if (!parent()) return;
  sigTouch.removeAll();  // they still hear of this touch
  removeFromParent();
}
