#include "task/ScreenShotModeView.h"

#include "helper/ad/AdBannerManager.h"
#include "zel/screen/ScreenResolutionUtil.h"

void ScreenShotModeView::setUp() {
  ViewOf::setUp();
  for (TmButton* button : {btnSave.get(), btnShare.get()}) button->setVisible(!withContest_);
  for (TmButton* button : {btnSaveShort.get(), btnShareShort.get(), btnContest.get()}) {
    button->setVisible(withContest_);
  }

  QRectF main = ScreenResolutionUtil::getMainScreenRect();
  preview_->setName("preview");
  preview_->setScale(0.75);
  preview_->setPosition(main.center().x() - preview_->width() / 2 + 10, 36);
  addChildAt(preview_, indexOf(paper_.get()) + 1);
  framePreview();
  makeRoomForBanner();
  closeBtn->setX(preview_->x() + preview_->width() + 42);
  AdBannerManager::instance().sigShowBottomBanner.add(this, &ScreenShotModeView::makeRoomForBanner);
}

void ScreenShotModeView::makeRoomForBanner() {
  double banner = AdBannerManager::instance().topBannerOverlapHeight();
  if (banner <= 0 || std::exchange(madeRoom_, true)) return;
  for (TmButton* button : {closeBtn.get(), btnSave.get(), btnShare.get(), btnSaveShort.get(),
                           btnShareShort.get(), btnContest.get()}) {
    button->setY(button->y() + (button == closeBtn.get() ? banner : -banner));
    button->refreshTouchArea();
  }
  QRectF before = preview_->bounds();
  preview_->setScale(preview_->scaleY() * (before.height() - 2 * banner) / before.height());
  preview_->setPosition(before.center().x() - preview_->width() / 2, before.y() + banner);
  framePreview();
}

void ScreenShotModeView::framePreview() {
  constexpr double Rim = 10;
  QRectF frame = preview_->bounds().adjusted(-Rim, -Rim, Rim, Rim);
  paper_->setPosition(frame.x(), frame.y());
  paper_->setWidth(frame.width());
  paper_->setHeight(frame.height());
}
