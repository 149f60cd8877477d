/*
 * Shows the day's count of paid strokes against its limit, and separately whether the player can
 * hold more miles. `setUp` makes the touch button before anything can call `place`, which moves it
 * along with the window whenever a banner or the screen changes. `refresh` reads the player's data
 * anew and may be called as often as needed.
 */
#include "scenes/room/DailyMileStatusWindow.h"

#include "async/Tween.h"
#include "helper/ad/AdBannerManager.h"
#include "model/Master.h"
#include "model/player/UserData.h"
#include "scenes/kingbonus/ExplainNadeBonusWindow.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/screen/ScreenResolutionUtil.h"

void DailyMileStatusWindow::setUp() {
  ViewOf::setUp();
  touch_ =
      make<TransparentTouchButton>(256, 99, TransparentTouchButton::Options{.autoRemove = false});
  touch_->setName("dailyMileWinTouch");
  touch_->setPosition(-10, -10);
  touch_->sigTouch.add(this, [] { ExplainNadeBonusWindow::show(Director::topLayerSprite()); });
  addChild(touch_);
  AdBannerManager::instance().sigShowBottomBanner.add(this, &DailyMileStatusWindow::place);
  AdBannerManager::instance().sigHideBottomBanner.add(this, &DailyMileStatusWindow::place);
  ScreenResolutionUtil::keepFitted(*this, [this] { place(); });
  refresh();
}

void DailyMileStatusWindow::place() {
  // If the screen's right edge lies 80 units beyond the main width, x becomes 684; on a narrower
  // screen it stays 604.
  double beyond =
      ScreenResolutionUtil::getMainScreenRect().right() - LayoutConst::MAIN_SCREEN_WIDTH;
  setPosition(604 + std::max(beyond, 0.),
              550 - AdBannerManager::instance().leftBottomBannerOverlapHeight());
  // During the fade of `hide` the button is already gone, and a banner then moves the window
  // alone.
  if (touch_->isOnStage()) touch_->refreshTouchArea();
}

void DailyMileStatusWindow::refresh() {
  constexpr double SmallSize = 16;
  UserData& player = *UserData::viewer();
  int count = player.strokeMileCounter.get(), limit = player.strokeMileDailyLimit();
  campaignText->setVisible(bool(Master::currentStrokeMileCampaign()));
  if (count < limit) {
    tfDailyMile->setText(QString("%1 / %2").arg(count).arg(limit));
  } else {
    // The size tells whether the line was already shifted; without this, each further refresh
    // would push it down another 5 units.
    if (tfDailyMile->style().size != SmallSize) tfDailyMile->setY(tfDailyMile->y() + 5);
    tfDailyMile->setSize(SmallSize);
    tfDailyMile->setText("今日はもう獲得できません　");
  }
  alertTextMileLimit->setVisible(player.mile >= player.maxMile());
  tfMileLimit->setText(QString("マイルは%1までしか持てません").arg(player.maxMile()));
}

void DailyMileStatusWindow::hide() {
  // Goes first, so that no touch opens the explanation while the window fades.
  touch_->removeFromParent();
  Tween::to(this, 0.4, {.alpha = 0})->done().then(this, [this] {
    removeFromParent();
    dispose();
  });
}
