#pragma once

#include "platform/display/Node.h"
#include "platform/display/Paint.h"

class QPainterPath;
class VectorDrawing;

/// A node that draws what it is told, step by step:
///
///     shape->fill(Paint::solid(0x000000, 0.4)).rect(0, 0, 960, 640);
///
/// All paths that follow one `fill` or `line` belong together: where two of them overlap, the fill
/// is left out.
class Shape : public Node {
 public:
  Shape();
  /// Shows a drawing that others may show too. Drawing more makes it a copy of its own.
  explicit Shape(Ref<VectorDrawing> drawing);
  ~Shape() override;

  /// Shows another such drawing in place of all that it showed.
  void setDrawing(Ref<VectorDrawing> drawing);
  Shape& clear();
  /// What follows is filled so, and keeps the present line.
  Shape& fill(Paint paint);
  Shape& fill(unsigned color, double alpha = 1) { return fill(Paint::solid(color, alpha)); }
  /// What follows has such a line around it.
  Shape& line(double width, Paint paint);
  Shape& line(double width, unsigned color, double alpha = 1) {
    return line(width, Paint::solid(color, alpha));
  }

  Shape& rect(double x, double y, double width, double height);
  /// The corners are quarters of an ellipse of that width and height.
  Shape& roundRect(double x, double y, double width, double height, double ellipseWidth,
                   double ellipseHeight);
  Shape& roundRect(double x, double y, double width, double height, double ellipse) {
    return roundRect(x, y, width, height, ellipse, ellipse);
  }
  Shape& circle(double x, double y, double radius);
  Shape& ellipse(double x, double y, double width, double height);
  Shape& moveTo(double x, double y);
  Shape& lineTo(double x, double y);
  Shape& curveTo(double controlX, double controlY, double x, double y);
  Shape& cubicTo(double control1X, double control1Y, double control2X, double control2Y, double x,
                 double y);

  Drawing* drawing() const override;

 private:
  struct Pen;
  QPainterPath& path();
  VectorDrawing& own();

  Ref<VectorDrawing> drawing_;
  std::unique_ptr<Pen> pen_;
  bool shared_ = false;
};
