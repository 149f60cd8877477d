/*
 * Counts two kinds of waits and covers the screen while their sum is above zero. The public calls
 * change the counts through setWaits, which compares the sum with what is shown and covers or
 * uncovers only when the two differ. Waits begun by show share one timeout, which ends them
 * together; holds outlast it. The counts, the nodes and the delayed calls all stand in one overlay
 * object.
 */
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
  int waits = 0;  // end after a while, all together
  int holds = 0;  // end when they are over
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
  // Clearing first lets a repeated call replace the rectangle instead of adding another.
  overlay().dark->clear().fill(0).rect(screen.x(), screen.y(), screen.width(), screen.height());
}

void darken(Container& layer) {
  Overlay& now = overlay();
  now.dark = layer.addChild(make<Shape>());
  ScreenResolutionUtil::keepFitted(*now.dark, &coverScreen);
  now.dark->setAlpha(0.4);
  if (!now.icon) {
    now.icon = Art::make<Clip>("common.svg#loadingIcon");
    // The icon's origin need not be its middle. With content centred on (20, 10) it is placed at
    // (460, 310), which brings that centre to (480, 320).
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

void cover() {
  Overlay& now = overlay();
  Stage::get().breakOffTouch();
  darken(*Director::systemTopLayer());
  now.comfortLater = Director::delayCall(&now, LongWait, &comfort);
  TouchManager::addArea(ScreenTouchArea::instance());
  letScenesHearPointers(false);
}

void uncover() {
  Overlay& now = overlay();
  now.icon->removeFromParent();
  now.dark->removeFromParent();
  now.dark->dispose();
  // Null when the wait ended before the line was due.
  if (now.comfort) std::exchange(now.comfort, nullptr)->removeFromParent();
  letScenesHearPointers(true);
  Director::removeDealyCall(std::exchange(now.comfortLater, nullptr));
  TouchManager::removeArea(ScreenTouchArea::instance());
}

void setWaits(int waits, int holds) {
  Overlay& now = overlay();
  now.waits = waits;
  now.holds = holds;
  // Without this, the timeout of a finished wait could end one that begins later.
  if (waits == 0) Director::removeDealyCall(std::exchange(now.timeout, nullptr));
  // With two waits and one hold, the timeout leaves 0 and 1: the sum is 1 and the cover stays. The
  // last letGo then makes it 0 and uncovers.
  bool isNeeded = waits + holds > 0;
  if (isNeeded != LoadingIconWithDark::isShowing()) isNeeded ? cover() : uncover();
}

}  // namespace

void LoadingIconWithDark::show(double timeoutSeconds) {
  Overlay& now = overlay();
  setWaits(now.waits + 1, now.holds);
  // The count is already raised, so 1 means the first wait. After show(10) a show(60) starts no
  // clock of its own, and both end with the first.
  if (now.waits > 1) return;
  if (timeoutSeconds == -1) timeoutSeconds = UsualTimeout;
  // Reads the holds when it fires, as they may have changed since.
  now.timeout = Director::delayCall(&now, timeoutSeconds, [] { setWaits(0, overlay().holds); });
}

void LoadingIconWithDark::hide(bool forced) {
  if (forced) return setWaits(0, 0);
  // A hide too many stops at 0; a negative count would swallow the next show.
  setWaits(std::max(overlay().waits - 1, 0), overlay().holds);
}

void LoadingIconWithDark::hold() {
  setWaits(overlay().waits, overlay().holds + 1);
}

void LoadingIconWithDark::letGo() {
  setWaits(overlay().waits, std::max(overlay().holds - 1, 0));
}

bool LoadingIconWithDark::isShowing() {
  const Ref<Clip>& icon = overlay().icon;
  return icon && icon->parent();
}

void LoadingIconWithDark::setDarkAlpha(double alpha) {
  // Each cover makes a new shape at 0.4, so this value is gone with the present wait.
  if (isShowing()) overlay().dark->setAlpha(alpha);
}
