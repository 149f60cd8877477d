#pragma once

#include "zel/ui/touch/TouchArea.h"

/// Covers all that the screen shows and keeps touches from everything below. Whoever registers it
/// with the touch manager removes it again; those who need it at the same time share it.
class ScreenTouchArea : public TouchArea {
 public:
  static constexpr int PRIORITY = 100000;

  static const Ref<TouchArea>& instance();

  ScreenTouchArea() : TouchArea({}, PRIORITY, false, "ScreenTouchArea") {}
  void measure() override;
};
