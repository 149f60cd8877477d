#pragma once

#include "ui/component/CachedTextField.h"

/// An amount of tolmi. Its letters get smaller at nine digits and again at ten, and never go back
/// to their first size.
class TolmiCachedTextField : public CachedTextField {
 public:
  using CachedTextField::setValue;
  void setValue(const QString& text) override;

 private:
  double originY_ = 0, originSize_ = 0;
  int currentOverDigit_ = 0;
};
