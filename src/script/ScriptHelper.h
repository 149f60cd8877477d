#pragma once

#include "ui/GlobalTab.h"

/// The player can't leave by the navigation bar while a script or a window of the room is on.
class ScriptHelper {
 public:
  ScriptHelper() = delete;

  static void disableUi() { GlobalTab::instance().setEnable(false); }
  static void enableUi() { GlobalTab::instance().setEnable(true); }
};
