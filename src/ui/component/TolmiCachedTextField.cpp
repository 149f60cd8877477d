/*
 * Shrinks and lowers the text when the amount reaches 100,000,000, and further at 1,000,000,000.
 */
#include "ui/component/TolmiCachedTextField.h"

#include "platform/art/Art.h"

namespace {
const bool knowsTolmiField = Art::addClass<TolmiCachedTextField>("TolmiCachedTextField");
}

void TolmiCachedTextField::setValue(const QString& text) {
  CachedTextField::setValue(text);
  double amount = text.toDouble();
  if (amount < 100'000'000) return;
  // The first place and size are kept once, so that steps don't add up: a size of 30 becomes 26,
  // then 22.
  if (currentOverDigit_ == 0) {
    originY_ = y();
    originSize_ = getSize();
  }
  currentOverDigit_ = amount >= 1'000'000'000 ? 2 : 1;
  setY(originY_ + 1.5 * currentOverDigit_);
  setSize(originSize_ - 4 * currentOverDigit_);
}
