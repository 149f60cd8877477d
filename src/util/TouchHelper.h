#pragma once

#include "ui/GlobalTab.h"
#include "zel/display/LoadingIconWithDark.h"

class TouchHelper {
 public:
  TouchHelper() = delete;

  /// Gives the screen back after a wait under the busy screen.
  static void activate() {
    LoadingIconWithDark::hide();
    GlobalTab::instance().setEnable(true);
  }
};
