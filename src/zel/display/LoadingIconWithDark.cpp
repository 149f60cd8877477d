#include "zel/display/LoadingIconWithDark.h"

#include "platform/clip/Clip.h"
#include "platform/display/Shape.h"
#include "zel/core/Director.h"
#include "zel/core/DirectorSprite.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/touch/ScreenTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

/// Owns the time-out, and is never disposed of.
struct Overlay : Object {
  int waits = 0;
  Ref<Shape> dark;
  Ref<Clip> icon;  // made once
  Ref<DelayedFunction> timeout;
};

Overlay& overlay() {
  static auto* overlay = new Ref<Overlay>(make<Overlay>());
  return **overlay;
}

void letScenesHearPointers(bool enabled) {
  const auto& holder = Director::directorSprite();
  holder->setMouseEnabled(enabled);
  holder->setMouseChildren(enabled);
}

void darken(Container& layer) {
  Overlay& now = overlay();
  QRectF screen = ScreenResolutionUtil::getCoverRect();
  now.dark = layer.addChild(make<Shape>());
  now.dark->fill(0).rect(screen.x(), screen.y(), screen.width(), screen.height());
  now.dark->setAlpha(0.4);
  if (!now.icon) {
    now.icon = Art::make<Clip>("common.svg#loadingIcon");
    QPointF middle = now.icon->contentBounds().center();
    now.icon->setPosition(LayoutConst::SCREEN_WIDTH / 2 - middle.x(),
                          LayoutConst::SCREEN_HEIGHT / 2 - middle.y());
  }
  layer.addChild(now.icon);
}

}  // namespace

void LoadingIconWithDark::show(double timeoutSeconds) {
  Overlay& now = overlay();
  if (now.waits++ > 0) return;
  darken(*Director::systemTopLayer());
  now.timeout = Director::delayCall(&now, timeoutSeconds, [] { hide(true); });
  TouchManager::addArea(ScreenTouchArea::instance());
  letScenesHearPointers(false);
}

void LoadingIconWithDark::hide(bool forced) {
  Overlay& now = overlay();
  if (now.waits == 0 || (--now.waits > 0 && !forced)) return;
  now.waits = 0;
  now.icon->removeFromParent();
  now.dark->removeFromParent();
  letScenesHearPointers(true);
  Director::removeDealyCall(std::exchange(now.timeout, nullptr));
  TouchManager::removeArea(ScreenTouchArea::instance());
}

bool LoadingIconWithDark::isShowing() {
  const Ref<Clip>& icon = overlay().icon;
  return icon && icon->parent();
}
