/*
 * Works out sizes from the current screen and device at each call and stores nothing, so a result
 * may be stale once the screen changes.
 */
#include "zel/util/ScreenUtil.h"

#include <cmath>

#include "platform/device/Device.h"
#include "platform/stage/Stage.h"
#include "zel/util/OsUtil.h"

QRectF ScreenUtil::screenSizeInPixel() {
  return {{0, 0}, QSizeF(Stage::get().screen().pixels)};
}

double ScreenUtil::scaleFactor() {
  return Stage::get().screen().scale();
}

QRectF ScreenUtil::stageSizeInPixel() {
  QSizeF size(Screen::StageWidth * scaleFactor(), Screen::StageHeight * scaleFactor());
  // Half of the free space goes to each side: with 100 pixels free across, the stage begins at x =
  // 50.
  QSizeF margin = screenSizeInPixel().size() - size;
  return {{margin.width() / 2, margin.height() / 2}, size};
}

QSizeF ScreenUtil::marginSizeInPixel() {
  return screenSizeInPixel().size() - stageSizeInPixel().size();
}

double ScreenUtil::screenDPI() {
  return Device::get().dpi;
}

double ScreenUtil::dpFactor() {
  double factor = screenDPI() / 160;
  // iOS gets a whole factor: 326 dpi / 160 is 2.04, so 2.
  if (OsUtil::isIos()) factor = std::floor(factor + 0.5);
  return factor * Stage::get().screen().pixelsPerUnit;
}
