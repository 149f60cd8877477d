#pragma once

#include <QRectF>
#include <QSize>

#include "platform/display/Matrix.h"

/// How the stage lies on a screen: as large as fits, in the middle. A wide screen shows more of it
/// to the left and right, up to a limit; a narrow one leaves bars above and below.
struct Screen {
  static constexpr double StageWidth = 960, StageHeight = 640, MaxVisibleWidth = 1296;

  QSize pixels{960, 640};
  double pixelsPerUnit = 1;  // of the window's own units, in which native views stand

  bool operator==(const Screen&) const = default;

  double scale() const {
    return std::min(pixels.width() / StageWidth, pixels.height() / StageHeight);
  }
  /// What can be seen, in stage units.
  QRectF visible() const {
    double width = std::min(pixels.width() / scale(), MaxVisibleWidth);
    return {(StageWidth - width) / 2, 0, width, StageHeight};
  }
  Matrix toPixels() const {
    double s = scale();
    return {
        s, 0, 0, s, (pixels.width() - StageWidth * s) / 2, (pixels.height() - StageHeight * s) / 2};
  }
  Matrix toUnits() const {
    return Matrix::scaling(1 / pixelsPerUnit, 1 / pixelsPerUnit) * toPixels();
  }
};
