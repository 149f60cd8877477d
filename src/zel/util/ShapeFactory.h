#pragma once

#include "platform/base/ClassInfo.h"
#include "platform/display/Shape.h"

/// Plain figures of one colour, without a line around them.
class ShapeFactory {
 public:
  ShapeFactory() = delete;

  static Ref<Shape> createRect(unsigned color, double width, double height) {
    auto shape = make<Shape>();
    shape->fill(color).rect(0, 0, width, height);
    return shape;
  }
  /// The corners are quarters of an ellipse of that width and height.
  static Ref<Shape> createRoundRect(unsigned color, double width, double height,
                                    double ellipseWidth, double ellipseHeight) {
    auto shape = make<Shape>();
    shape->fill(color).roundRect(0, 0, width, height, ellipseWidth, ellipseHeight);
    return shape;
  }
  static Ref<Shape> createCircle(unsigned color, double radius) {
    auto shape = make<Shape>();
    shape->fill(color).circle(0, 0, radius);
    return shape;
  }
  static Ref<Shape> createEllipse(unsigned color, double width, double height) {
    auto shape = make<Shape>();
    shape->fill(color).ellipse(0, 0, width, height);
    return shape;
  }
};
