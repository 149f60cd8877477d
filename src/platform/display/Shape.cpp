/*
 * Builds a vector drawing through chained calls. Setting a fill or line only changes the pen; the
 * next thing added to a path opens a layer with those paints, and what follows joins that layer
 * until the pen is set again. A drawing handed in from outside is copied before anything in it is
 * changed.
 */
#include "platform/display/Shape.h"

#include "platform/base/ClassInfo.h"
#include "platform/display/VectorDrawing.h"

/// How the next path is drawn. It starts a layer of its own once something is added to it.
struct Shape::Pen {
  Paint fill;
  Paint line;
  double lineWidth = 0;
  bool newLayer = true;
};

Shape::Shape() : drawing_(make<VectorDrawing>()) {}
Shape::Shape(Ref<VectorDrawing> drawing) : drawing_(std::move(drawing)), shared_(true) {}
Shape::~Shape() = default;

Drawing* Shape::drawing() const {
  return drawing_.get();
}

// Gives a drawing that may be changed, and sees to it that there is a pen. A fresh pen asks for a
// new layer, so the first path after `setDrawing` never joins a layer that came with the drawing.
VectorDrawing& Shape::own() {
  if (std::exchange(shared_, false)) drawing_ = make<VectorDrawing>(drawing_->layers());
  if (!pen_) pen_ = std::make_unique<Pen>();
  return *drawing_;
}

void Shape::setDrawing(Ref<VectorDrawing> drawing) {
  pen_.reset();
  shared_ = true;
  drawing_ = std::move(drawing);
  changed();
}

Shape& Shape::clear() {
  // A pen alone is also something to clear, or its fill would colour the next path.
  if (drawing_->layers().empty() && !pen_) return *this;
  pen_.reset();
  shared_ = false;
  // Whoever else holds the old drawing, such as a strip's stamp, keeps it whole.
  drawing_ = make<VectorDrawing>();
  changed();
  return *this;
}

Shape& Shape::fill(Paint paint) {
  own();
  pen_->fill = std::move(paint);
  pen_->newLayer = true;
  return *this;
}

Shape& Shape::line(double width, Paint paint) {
  own();
  pen_->line = std::move(paint);
  pen_->lineWidth = width;
  pen_->newLayer = true;
  return *this;
}

QPainterPath& Shape::path() {
  auto& layers = own().edit();
  if (std::exchange(pen_->newLayer, false)) {
    layers.push_back(
        {.path = {}, .fill = pen_->fill, .line = pen_->line, .lineWidth = pen_->lineWidth});
  }
  changed();
  return layers.back().path;
}

Shape& Shape::rect(double x, double y, double width, double height) {
  path().addRect(x, y, width, height);
  return *this;
}

Shape& Shape::roundRect(double x, double y, double width, double height, double ellipseWidth,
                        double ellipseHeight) {
  // Qt wants radii: an ellipse of 20 by 10 gives 10 and 5.
  path().addRoundedRect(x, y, width, height, ellipseWidth / 2, ellipseHeight / 2);
  return *this;
}

Shape& Shape::circle(double x, double y, double radius) {
  path().addEllipse(QPointF(x, y), radius, radius);
  return *this;
}

Shape& Shape::ellipse(double x, double y, double width, double height) {
  path().addEllipse(x, y, width, height);
  return *this;
}

Shape& Shape::moveTo(double x, double y) {
  path().moveTo(x, y);
  return *this;
}

Shape& Shape::lineTo(double x, double y) {
  path().lineTo(x, y);
  return *this;
}

Shape& Shape::curveTo(double controlX, double controlY, double x, double y) {
  path().quadTo(controlX, controlY, x, y);
  return *this;
}

Shape& Shape::cubicTo(double control1X, double control1Y, double control2X, double control2Y,
                      double x, double y) {
  path().cubicTo(control1X, control1Y, control2X, control2Y, x, y);
  return *this;
}
