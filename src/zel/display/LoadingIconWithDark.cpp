#include "zel/display/LoadingIconWithDark.h"

#include "platform/clip/Clip.h"
#include "platform/display/Shape.h"
#include "platform/stage/Stage.h"
#include "zel/core/Director.h"
#include "zel/core/DirectorSprite.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/touch/ScreenTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

constexpr double UsualTimeout = 30;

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

void coverScreen() {
  QRectF screen = ScreenResolutionUtil::getCoverRect();
  overlay().dark->clear().fill(0).rect(screen.x(), screen.y(), screen.width(), screen.height());
}

void darken(Container& layer) {
  Overlay& now = overlay();
  now.dark = layer.addChild(make<Shape>());
  coverScreen();
  Stage::get().sigResized.add(now.dark.get(), &coverScreen);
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
  Stage::get().breakOffTouch();
  darken(*Director::systemTopLayer());
  if (timeoutSeconds == -1) timeoutSeconds = UsualTimeout;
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
  now.dark->dispose();
  letScenesHearPointers(true);
  Director::removeDealyCall(std::exchange(now.timeout, nullptr));
  TouchManager::removeArea(ScreenTouchArea::instance());
}

bool LoadingIconWithDark::isShowing() {
  const Ref<Clip>& icon = overlay().icon;
  return icon && icon->parent();
}

void LoadingIconWithDark::setDarkAlpha(double alpha) {
  if (isShowing()) overlay().dark->setAlpha(alpha);
}
