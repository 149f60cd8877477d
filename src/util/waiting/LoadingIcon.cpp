/*
 * Counts who waits and keeps one icon on the top layer while that count is above zero. The first
 * show() makes and places the icon, later ones only count, and the hide() that brings the count
 * back to zero takes it down.
 */
#include "util/waiting/LoadingIcon.h"

#include "async/Future.h"
#include "helper/ad/AdBannerManager.h"
#include "model/DebugConfig.h"
#include "model/PerRun.h"
#include "platform/art/Art.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

constexpr double Size = 140;

PerRun<Ref<Container>> icon;
PerRun<int> numConnection;

/// Wide screens have more room at the side than the navigation bar takes.
QPointF corner() {
  double more = ScreenResolutionUtil::sideMargin();
  return {
      LayoutConst::SCREEN_WIDTH - Size + std::max(more - LayoutConst::GLOBAL_TAB_WIDTH, 0.),
      LayoutConst::SCREEN_HEIGHT - Size - AdBannerManager::instance().bottomBannerOverlapHeight()};
}

}  // namespace

void LoadingIcon::show() {
  QPointF place = corner();
  show(place.x(), place.y());
}

void LoadingIcon::show(double x, double y) {
  // Counts a later caller too, though its position has no effect.
  if (DebugConfig::recordingMode() || (*numConnection)++ > 0) return;
  *icon = Art::make("ui/loading_icon.svg");
  (*icon)->setMouseEnabled(false);
  (*icon)->setMouseChildren(false);
  (*icon)->setPosition(x, y);
  Director::topLayerSprite()->addLasting(*icon);
}

void LoadingIcon::hide() {
  // A surplus hide() stops at 0 before the decrement; a negative count would swallow a later
  // show(). With two waiting, 2 to 1 keeps the icon and 1 to 0 removes it.
  if (DebugConfig::recordingMode() || *numConnection == 0 || --*numConnection > 0) return;
  (*icon)->removeFromParent();
  *icon = nullptr;
}

void LoadingIcon::showDuring(const AnyFuture& work) {
  show();
  work.then(run(), [] { hide(); }, [] { hide(); });
}

bool LoadingIcon::isShown() {
  return *icon && (*icon)->parent();
}
