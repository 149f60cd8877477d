/*
 * Lays out a button for each answer, sends the touched one's item through sigSelect, and shifts
 * the whole view whenever the bottom banner comes or goes.
 */
#include "ui/talk/SelectView.h"

#include "helper/ad/AdBannerManager.h"

void SelectView::setUp() {
  MSprite::setUp();
  // Rows are counted up from the lowest, which stays at 554. Three answers make lastRow 1: two at
  // 470 and the third below at 554, on the left.
  int lastRow = (int(items_.size()) - 1) / 2;
  for (int i = 0; const SelectItem& item : items_) {
    buttons_.push_back($(make<SelectButton>(item))
                           .pos(22 + 418 * (i % 2), 554 - 84 * (lastRow - i / 2))
                           .onTouch(this, [this, item] { sigSelect.dispatch(item); })
                           .addTo(this));
    ++i;
  }
  AdBannerManager::instance().sigShowBottomBanner.add(this, &SelectView::avoidBanner);
  AdBannerManager::instance().sigHideBottomBanner.add(this, &SelectView::avoidBanner);
  avoidBanner();
}

void SelectView::avoidBanner() {
  setY(-AdBannerManager::instance().bottomBannerOverlapHeight());
  // The view has moved, so the buttons' touch areas must follow.
  for (const auto& button : buttons_) button->refreshTouchArea();
}

void SelectView::dispose() {
  for (const auto& button : buttons_) button->dispose();
  MSprite::dispose();
}
