/*
 * Lays a touch area of screen size behind the window and overrides `awaitTap`, so that this area,
 * and not the stage's tap signal, starts the leaving.
 */
#include "task/ShowDisplayObjectWithTouchTask.h"

#include "zel/display/LayoutConst.h"
#include "zel/ui/component/TouchSprite.h"

namespace {

// Goes through the direct children only; a button nested deeper isn't reached.
template <class F>
void forEachButton(const Container& window, F action) {
  for (const Ref<Node>& child : window.children()) {
    if (auto sprite = child.as<TouchSprite>()) action(*sprite);
    if (auto button = child.as<TouchButton>()) action(*button);
  }
}

}  // namespace

void ShowDisplayObjectWithTouchTask::run(const Value&) {
  touchArea = make<TransparentTouchButton>(LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT,
                                           TransparentTouchButton::Options{.autoRemove = false});
  slideIn(touchArea, dispObj);
}

void ShowDisplayObjectWithTouchTask::awaitTap() {
  forEachButton(*dispObj, [](auto& button) { button.refreshTouchArea(); });
  touchArea->sigTouch.addOnce(this, [this] {
    // All areas go before the slide begins, so that nothing can be pressed on the way out.
    forEachButton(*dispObj, [](auto& button) { button.removeTouchArea(); });
    touchArea->removeTouchArea();
    slideOut();
  });
}
