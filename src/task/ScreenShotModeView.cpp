/*
 * Places the photo, its frame and the buttons anew whenever the window or the banner changes.
 * `banner_` remembers the height already allowed for, so repeated calls don't add up.
 */
#include "task/ScreenShotModeView.h"

#include "helper/ad/AdBannerManager.h"
#include "zel/screen/ScreenResolutionUtil.h"

void ScreenShotModeView::setUp() {
  ViewOf::setUp();
  for (TmButton* button : {btnSave.get(), btnShare.get()}) button->setVisible(!withContest_);
  for (TmButton* button : {btnSaveShort.get(), btnShareShort.get(), btnContest.get()}) {
    button->setVisible(withContest_);
  }

  preview_->setName("preview");
  // Directly above the paper, which serves as its frame.
  addChildAt(preview_, indexOf(paper_.get()) + 1);
  ScreenResolutionUtil::keepFitted(*this, [this] { layOut(); });
  AdBannerManager::instance().sigShowBottomBanner.add(this, &ScreenShotModeView::layOut);
}

void ScreenShotModeView::layOut() {
  constexpr double Top = 36, Height = 480, Beside = 213;  // with the close mark to the right
  double banner = AdBannerManager::instance().topBannerOverlapHeight();
  // When a banner of 50 appears, this is 50: the lower buttons go up by 50 and the close button
  // down by 50. The next call gives 0, and when the banner goes it is -50.
  double gained = banner - std::exchange(banner_, banner);
  for (TmButton* button :
       {btnSave.get(), btnShare.get(), btnSaveShort.get(), btnShareShort.get(), btnContest.get()}) {
    button->setY(button->y() - gained);
    button->refreshTouchArea();
  }
  // The photo is as wide as the screen was.
  QRectF main = ScreenResolutionUtil::getMainScreenRect();
  QSizeF photo = preview_->contentBounds().size();
  // The banner's height is taken off above and below, so 50 leaves 380 of 480. The smaller ratio
  // makes the photo fit both ways.
  preview_->setScale(
      std::min((Height - 2 * banner) / photo.height(), (main.width() - Beside) / photo.width()));
  preview_->setPosition(main.center().x() - preview_->width() / 2 + 10,
                        Top + (Height - preview_->height()) / 2);
  // Needs the final scale and position, since the frame is measured from the preview's bounds.
  framePreview();
  closeBtn->setPosition(preview_->x() + preview_->width() + 42, closeBtn->y() + gained);
  closeBtn->refreshTouchArea();
}

void ScreenShotModeView::framePreview() {
  constexpr double Rim = 10;
  QRectF frame = preview_->bounds().adjusted(-Rim, -Rim, Rim, Rim);
  paper_->setPosition(frame.x(), frame.y());
  paper_->setWidth(frame.width());
  paper_->setHeight(frame.height());
}
