#include "zel/display/LoadingIconWithDark.h"

#include "platform/clip/Clip.h"
#include "platform/display/Shape.h"
#include "platform/stage/Stage.h"
#include "zel/core/Director.h"
#include "zel/core/DirectorSprite.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/touch/ScreenTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

constexpr double UsualTimeout = 30, LongWait = 20;

/// Owns the delayed calls, and is never disposed of.
struct Overlay : Object {
  int waits = 0;
  Ref<Shape> dark;
  Ref<Clip> icon;  // made once
  Ref<FTETextField> comfort;
  Ref<DelayedFunction> timeout, comfortLater;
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

void comfort() {
  overlay().comfort =
      FTETextFieldBuilder::build(
          QStringLiteral("まだお返事を待っています。もう少しだけ、お待ちくださいね"))
          .width(LayoutConst::SCREEN_WIDTH)
          .size(26)
          .alignCenter()
          .color(0xFFFFFF)
          .border(0x524027)
          .pos(0, 376)
          .addTo(Director::systemTopLayer());
}

}  // namespace

void LoadingIconWithDark::show(double timeoutSeconds) {
  Overlay& now = overlay();
  if (now.waits++ > 0) return;
  Stage::get().breakOffTouch();
  darken(*Director::systemTopLayer());
  if (timeoutSeconds == -1) timeoutSeconds = UsualTimeout;
  now.timeout = Director::delayCall(&now, timeoutSeconds, [] { hide(true); });
  now.comfortLater = Director::delayCall(&now, LongWait, &comfort);
  TouchManager::addArea(ScreenTouchArea::instance());
  letScenesHearPointers(false);
}

void LoadingIconWithDark::showUntilHidden() {
  show();
  Director::removeDealyCall(std::exchange(overlay().timeout, nullptr));
}

void LoadingIconWithDark::hide(bool forced) {
  Overlay& now = overlay();
  if (now.waits == 0 || (--now.waits > 0 && !forced)) return;
  now.waits = 0;
  now.icon->removeFromParent();
  now.dark->removeFromParent();
  now.dark->dispose();
  if (now.comfort) std::exchange(now.comfort, nullptr)->removeFromParent();
  letScenesHearPointers(true);
  Director::removeDealyCall(std::exchange(now.timeout, nullptr));
  Director::removeDealyCall(std::exchange(now.comfortLater, nullptr));
  TouchManager::removeArea(ScreenTouchArea::instance());
}

bool LoadingIconWithDark::isShowing() {
  const Ref<Clip>& icon = overlay().icon;
  return icon && icon->parent();
}

void LoadingIconWithDark::setDarkAlpha(double alpha) {
  if (isShowing()) overlay().dark->setAlpha(alpha);
}
