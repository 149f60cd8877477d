/*
 * Opens the window about fatigue shortly after the mode begins, and clears it away at the end. The
 * top banner is hidden in the meantime, and the idle loop pauses once the window is up.
 */
#include "scenes/home/care/ShowExplainDecFatigueMode.h"

#include "helper/ad/AdBannerManager.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/care/ExplainDecFatigueWin.h"
#include "scenes/room/IdleLoop.h"

ShowExplainDecFatigueMode::ShowExplainDecFatigueMode() = default;
ShowExplainDecFatigueMode::~ShowExplainDecFatigueMode() = default;

void ShowExplainDecFatigueMode::enterMode() {
  AdBannerManager::instance().hideTopBanner();
  room()->delay(this, 0.1, &ShowExplainDecFatigueMode::showWindow);
}

void ShowExplainDecFatigueMode::showWindow() {
  auto home = room().as<MyRoomScene>();
  window_ = make<ExplainDecFatigueWin>(home.get());
  window_->setPosition(33, 33);
  home->addChild(window_);
  home->idleLoop->pause();
}

void ShowExplainDecFatigueMode::exitMode() {
  dropCallbacks();
  // The window is still null if the mode ends within the first 0.1 seconds.
  if (auto window = std::exchange(window_, nullptr)) {
    window->removeFromParent();
    window->dispose();
  }
  // The player may have left one of its pickers by the navigation bar.
  AdBannerManager::instance().isRestrict = false;
  // Asked only after the restriction is lifted, so that it can't hold the banner back.
  AdBannerManager::instance().showIfNeed();
}
