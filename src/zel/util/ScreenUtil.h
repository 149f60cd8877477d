#pragma once

#include <QRectF>

/// Places and sizes on the device's screen in its three units: pixels, dp (the same length on every
/// screen, in which ads are measured), and the stage's own points.
class ScreenUtil {
 public:
  ScreenUtil() = delete;

  static QRectF screenSizeInPixel();
  /// Pixels for each point of the stage.
  static double scaleFactor();
  static QRectF stageSizeInPixel();
  /// What the stage leaves free, both sides together.
  static QSizeF marginSizeInPixel();

  static double screenDPI();
  static double dpFactor();  // pixels for each dp

  static double pixelToDp(double pixel) { return pixel / dpFactor(); }
  static double dpToPixel(double dp) { return dp * dpFactor(); }
  static double pixelToStagePoint(double pixel) { return pixel / scaleFactor(); }
  static double stagePointToPixel(double point) { return point * scaleFactor(); }
  static double dpToStagePoint(double dp) { return pixelToStagePoint(dpToPixel(dp)); }
  static double stagePointToDp(double point) { return pixelToDp(stagePointToPixel(point)); }

  static QRectF pixelRectToDpRect(const QRectF& pixels) { return scaled(pixels, pixelToDp(1)); }
  static QRectF dpRectToPixelRect(const QRectF& dp) { return scaled(dp, dpToPixel(1)); }
  static QRectF dpRectToStageRect(const QRectF& dp) { return scaled(dp, dpToStagePoint(1)); }

 private:
  static QRectF scaled(const QRectF& rect, double factor) {
    return {rect.topLeft() * factor, rect.size() * factor};
  }
};
