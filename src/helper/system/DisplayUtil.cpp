/*
 * Switches the Android navigation bar by the player's setting, and has the picture drawn again
 * when it was lost.
 */
#include "helper/system/DisplayUtil.h"

#include "model/ClientConfig.h"
#include "platform/device/SystemBar.h"
#include "platform/window/Application.h"
#include "zel/util/OsUtil.h"

void DisplayUtil::changeDisplayByConfig() {
  // The two methods below don't ask for the system themselves.
  if (!OsUtil::isAndroid()) return;
  ClientConfig::instance().alwaysShowNavigationBar ? changeFullScreenDisplay()
                                                   : changeImmersiveDisplay();
}

void DisplayUtil::changeFullScreenDisplay() {
  SystemBar::setVisible(true);
}

void DisplayUtil::changeImmersiveDisplay() {
  SystemBar::setVisible(false);
}

void DisplayUtil::blackScreenHelper() {
  Application::redraw();
}
