#pragma once

#include "platform/display/Shape.h"

/// A list whose rows stand in groups with round ends.
// To come. So far it has only the outlines, which forms draw their groups with.
class UIGroupedList {
 public:
  /// Add to the present fill a rectangle whose upper, or lower, corners are round.
  static void curvedTop(Shape& shape, double left, double top, double right, double bottom,
                        bool style7 = true) {
    double c = cornerOf(style7);
    shape.moveTo(left + c, top).lineTo(right - c, top).curveTo(right, top, right, top + c);
    shape.lineTo(right, bottom).lineTo(left, bottom).lineTo(left, top + c);
    shape.curveTo(left, top, left + c, top);
  }
  static void curvedBottom(Shape& shape, double left, double top, double right, double bottom,
                           bool style7 = true) {
    double c = cornerOf(style7);
    shape.moveTo(left, top).lineTo(right, top).lineTo(right, bottom - c);
    shape.curveTo(right, bottom, right - c, bottom).lineTo(left + c, bottom);
    shape.curveTo(left, bottom, left, bottom - c).lineTo(left, top);
  }

 private:
  static double cornerOf(bool style7) { return style7 ? 4 : 8; }
};
