/*
 * Slides the header and bar for choosing messages in and out, and shows how many are checked. The
 * touch areas are refreshed only after the bar has arrived, and removed before it leaves, so they
 * don't lie where a button no longer is.
 */
#include "scenes/message/MessageChoiceBars.h"

#include "async/Tween.h"

namespace {

constexpr double HeaderAway = -76, BarAway = 640, BarShown = 563;

}  // namespace

void MessageChoiceBars::slideIn() {
  header_->setY(HeaderAway);
  bar_->setY(BarAway);
  Tween::to(header_.get(), 0.15, {.y = 0});
  Tween::to(bar_.get(), 0.15, {.y = BarShown})->done().then(this, [this] {
    for (auto* button : {&btnOk, &btnCancel, &btnCheckAll, &btnRemoveAll}) {
      (*button)->refreshTouchArea();
    }
  });
}

void MessageChoiceBars::showCount(int checked, int all) {
  // The second number is the limit, not the total: 12 checked of 80 reads "12 / 50". At 51 it
  // turns red.
  tfNum_->setText(QString("%1 / %2").arg(checked).arg(LIMIT_OPEN_AT_ONCE));
  tfNum_->setColor(checked > LIMIT_OPEN_AT_ONCE ? 0xFF0000 : 0xFFFFFF);
  btnCheckAll->setVisible(checked < all);
  btnRemoveAll->setVisible(checked == all);
}

Future<> MessageChoiceBars::slideOut() {
  for (auto* button : {&btnOk, &btnCancel, &btnCheckAll, &btnRemoveAll}) {
    (*button)->removeTouchArea();
  }
  Tween::to(header_.get(), 0.08, {.y = HeaderAway});
  return Tween::to(bar_.get(), 0.08, {.y = BarAway})->done();
}
