#include "platform/display/VectorDrawing.h"

#include <QPainter>

namespace {

QColor colorOf(unsigned rgb, double alpha) {
  QColor color = QColor::fromRgb(rgb | 0xFF000000u);
  color.setAlphaF(static_cast<float>(std::clamp(alpha, 0.0, 1.0)));
  return color;
}

QBrush brushOf(const Paint& paint) {
  auto finish = [&](QGradient&& gradient) {
    QGradientStops stops;
    for (const Paint::Stop& stop : paint.stops) {
      stops.append({stop.at, colorOf(stop.color, stop.alpha * paint.alpha)});
    }
    gradient.setStops(stops);
    gradient.setSpread(paint.spread == Paint::Spread::Pad      ? QGradient::PadSpread
                       : paint.spread == Paint::Spread::Repeat ? QGradient::RepeatSpread
                                                               : QGradient::ReflectSpread);
    QBrush brush(gradient);
    const Matrix& m = paint.matrix;
    brush.setTransform(QTransform(m.a, m.b, m.c, m.d, m.tx, m.ty));
    return brush;
  };
  switch (paint.kind) {
    case Paint::Kind::Color:
      return colorOf(paint.color, paint.alpha);
    case Paint::Kind::Linear:
      return finish(QLinearGradient(paint.from, paint.to));
    case Paint::Kind::Radial:
      return finish(QRadialGradient(paint.to, paint.radius, paint.from));
    case Paint::Kind::None:
      break;
  }
  return Qt::NoBrush;
}

/// The path's own rectangle, when it is nothing else.
std::optional<QRectF> rectOf(const QPainterPath& path) {
  int count = path.elementCount();
  if (count != 4 && count != 5) return std::nullopt;
  QRectF box = path.boundingRect();
  for (int i = 0; i < count; ++i) {
    QPainterPath::Element at = path.elementAt(i), next = path.elementAt((i + 1) % 4);
    bool corner =
        (at.x == box.left() || at.x == box.right()) && (at.y == box.top() || at.y == box.bottom());
    bool straight = (at.x == next.x) != (at.y == next.y);
    if (!corner || (i < 4 && !straight) || at.isCurveTo()) return std::nullopt;
  }
  return box;
}

}  // namespace

std::vector<VectorDrawing::Layer>& VectorDrawing::edit() {
  dropRasters();
  bounds_.reset();
  plainRect_.reset();
  return layers_;
}

QRectF VectorDrawing::bounds() const {
  if (!bounds_) {
    QRectF all;
    for (const Layer& layer : layers_) {
      QRectF box = layer.path.boundingRect();
      if (layer.line.kind != Paint::Kind::None) {
        double half = layer.lineWidth / 2;
        box.adjust(-half, -half, half, half);
      }
      all = all.isNull() ? box : all | box;
    }
    bounds_ = all;
  }
  return *bounds_;
}

void VectorDrawing::paint(QPainter& painter) const {
  for (const Layer& layer : layers_) {
    QPen pen(Qt::NoPen);
    if (layer.line.kind != Paint::Kind::None) {
      pen = QPen(brushOf(layer.line), layer.lineWidth, Qt::SolidLine,
                 layer.roundCaps ? Qt::RoundCap : Qt::FlatCap,
                 layer.roundCaps ? Qt::RoundJoin : Qt::MiterJoin);
      if (!layer.dashes.empty()) {
        pen.setDashPattern(QList<qreal>(layer.dashes.begin(), layer.dashes.end()));
      }
    }
    painter.setPen(pen);
    painter.setBrush(brushOf(layer.fill));
    painter.drawPath(layer.path);
  }
}

std::optional<Drawing::PlainRect> VectorDrawing::plainRect() const {
  if (!plainRect_) {
    plainRect_.emplace();
    if (layers_.size() == 1) {
      const Layer& only = layers_.front();
      auto rect = rectOf(only.path);
      if (rect && only.fill.kind == Paint::Kind::Color && only.line.kind == Paint::Kind::None) {
        *plainRect_ = PlainRect{*rect, colorOf(only.fill.color, only.fill.alpha).rgba()};
      }
    }
  }
  return *plainRect_;
}

bool VectorDrawing::contains(QPointF point) const {
  if (!bounds().contains(point)) return false;
  for (const Layer& layer : layers_) {
    if (layer.fill.kind != Paint::Kind::None && layer.path.contains(point)) return true;
    if (layer.line.kind == Paint::Kind::None) continue;
    QPainterPathStroker stroker;
    stroker.setWidth(layer.lineWidth);
    if (stroker.createStroke(layer.path).contains(point)) return true;
  }
  return false;
}
