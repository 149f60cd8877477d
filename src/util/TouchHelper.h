#pragma once

#include "zel/display/LoadingIconWithDark.h"
#include "zel/ui/GlobalTab.h"

class TouchHelper {
 public:
  TouchHelper() = delete;

  /// Gives the screen back after a wait under the busy screen.
  static void activate() {
    LoadingIconWithDark::hide();
    GlobalTab::instance().setEnable(true);
  }
};
