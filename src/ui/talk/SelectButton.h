#pragma once

#include "zel/display/TouchButton.h"

/// One of the answers that a script offers.
struct SelectItem {
  QString label;  // where the script goes on
  QString text;
};

/// The button of such an answer.
class SelectButton : public TouchButton {
 public:
  explicit SelectButton(SelectItem item);

  const SelectItem item;
};
