/*
 * Lets the player pan the room with controls that keep above the banner. The helper and the close
 * button are set up once. Each entry attaches the banner's signals and the room anew, and each
 * exit releases them.
 */
#include "scenes/room/modes/ScrollMode.h"

#include "helper/ad/AdBannerManager.h"
#include "scenes/room/RoomBaseScene.h"
#include "scenes/room/modes/ScrollUiHelper.h"

void ScrollMode::setUp() {
  ScrollModeView::setUp();
  helper_ = keep(make<ScrollUiHelper>(this));
  btnClose->sigTouch.add(this, [this] { room()->exitCurrentMode(); });
}

void ScrollMode::enterMode() {
  AdBannerManager::instance().sigShowBottomBanner.add(this, &ScrollMode::avoidBanner);
  AdBannerManager::instance().sigHideBottomBanner.add(this, &ScrollMode::avoidBanner);
  avoidBanner();
  helper_->start(room()->roomContainer());
}

void ScrollMode::exitMode() {
  // Only these signals are removed: dropCallbacks would also cut the close button's listener,
  // which enterMode doesn't add again.
  AdBannerManager::instance().sigShowBottomBanner.removeOwner(this);
  AdBannerManager::instance().sigHideBottomBanner.removeOwner(this);
  helper_->finish();
}

void ScrollMode::avoidBanner() {
  setY(-AdBannerManager::instance().bottomBannerOverlapHeight());
  if (!isOnStage()) return;
  for (TmButton* button : std::initializer_list<TmButton*>{btnClose.get(), btnCenter.get(),
                                                           btnLeft.get(), btnRight.get()}) {
    button->refreshTouchArea();
  }
}
