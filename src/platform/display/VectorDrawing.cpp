#include "platform/display/VectorDrawing.h"

#include <QPainter>
#include <numeric>

#include "platform/display/PathFiller.h"
#include "platform/time/Helpers.h"

namespace {

QColor colorOf(unsigned rgb, double alpha) {
  QColor color = QColor::fromRgb(rgb | 0xFF000000u);
  color.setAlphaF(static_cast<float>(std::clamp(alpha, 0.0, 1.0)));
  return color;
}

Matrix matrixOf(const QPainter& painter) {
  const QTransform& t = painter.transform();
  return {t.m11(), t.m12(), t.m21(), t.m22(), t.dx(), t.dy()};
}

/// The painter counts a pixel's place in a gradient in whole numbers, which overflow for one that
/// is next to flat or lies thousands of times its length away.
bool canBeCounted(const Paint& paint, const QPainter& painter) {
  Matrix toPicture = matrixOf(painter) * paint.matrix;
  double size =
      paint.kind == Paint::Kind::Radial ? paint.radius : QLineF(paint.from, paint.to).length();
  if (!(size > 1e-4 && std::abs(toPicture.determinant()) > 1e-9)) return false;
  QRectF covered = toPicture.inverted().map(QRectF(painter.viewport()));
  return toPicture.isWithin(1e9, 1e9) && liesWithin(covered.translated(-paint.to), size * 1e3);
}

/// For one pixel.
double fillTime(const Paint& paint) {
  if (paint.kind == Paint::Kind::Radial) return 8;
  return paint.kind == Paint::Kind::Linear ? 3 : 1;
}

QBrush brushOf(const Paint& paint, const QPainter& painter) {
  auto finish = [&](QGradient&& gradient) {
    if (paint.stops.empty()) return QBrush();
    if (!canBeCounted(paint, painter)) {
      return QBrush(colorOf(paint.stops.back().color, paint.stops.back().alpha * paint.alpha));
    }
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

/// The painter hangs three kilobytes of its own on each path that it draws, for as long as that
/// lives: ten times what the path itself takes.
QPainterPath disposableCopy(QPainterPath path) {
  if (!path.isEmpty()) path.setElementPositionAt(0, path.elementAt(0).x, path.elementAt(0).y);
  return path;
}

/// The painter skips what lies outside its picture and loses count of the dashes there, so they
/// wouldn't meet between two bands. Here they are cut from the whole path, as finely as it is
/// shown.
QPainterPath dashesOf(const QPainterPath& path, QPen pen, double scale) {
  pen.setWidthF(pen.widthF() * scale);
  QTransform toPixels = QTransform::fromScale(scale, scale);
  return toPixels.inverted().map(QPainterPathStroker(pen).createStroke(toPixels.map(path)));
}

void paintLayer(const VectorDrawing::Layer& layer, QPainter& painter, bool withFill = true) {
  QPen pen(Qt::NoPen);
  if (layer.line.kind != Paint::Kind::None) {
    pen = QPen(brushOf(layer.line, painter), layer.lineWidth, Qt::SolidLine,
               layer.roundCaps ? Qt::RoundCap : Qt::FlatCap,
               layer.roundCaps ? Qt::RoundJoin : Qt::MiterJoin);
    if (!layer.dashes.empty()) {
      pen.setDashPattern(QList<qreal>(layer.dashes.begin(), layer.dashes.end()));
    }
  }
  double scale = matrixOf(painter).stretch();
  bool hasWideDashes = pen.style() == Qt::CustomDashLine && layer.lineWidth * scale > 1;
  painter.setPen(hasWideDashes ? QPen(Qt::NoPen) : pen);
  painter.setBrush(withFill ? brushOf(layer.fill, painter) : QBrush());
  painter.drawPath(disposableCopy(layer.path));
  if (hasWideDashes) painter.fillPath(dashesOf(layer.path, pen, scale), pen.brush());
}

/// Whether a `PathFiller` can do all that the layer asks for.
bool isUsual(const VectorDrawing::Layer& layer, const QPainter& painter) {
  auto isKnown = [&](const Paint& paint) {
    if (paint.kind == Paint::Kind::None || paint.kind == Paint::Kind::Color) return true;
    return PathFiller::knows(paint) && canBeCounted(paint, painter);
  };
  bool hasUsualLine = layer.roundCaps && layer.dashes.empty() && isKnown(layer.line);
  return isKnown(layer.fill) && (layer.line.kind == Paint::Kind::None || hasUsualLine);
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
  extents_.clear();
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
  if (paintSmall(painter)) return;
  auto paintLayers = [&] {
    for (const Layer& layer : layers_) paintLayer(layer, painter);
  };
  // Qt spreads each fill of many lines over its pool of threads, which costs more than it brings.
  // A painter that works on one of those threads is left alone.
  constexpr int FewLines = 48;
  if (painter.device()->height() <= FewLines) return paintLayers();
  Helpers::await(paintLayers);
}

/// False, with nothing painted, when the picture is large or much of the drawing is unusual.
bool VectorDrawing::paintSmall(QPainter& painter) const {
  constexpr int MostUnusual = 2;
  auto* picture = dynamic_cast<QImage*>(painter.device());
  Matrix matrix = matrixOf(painter);
  auto isUnusual = [&](const Layer& layer) { return !isUsual(layer, painter); };
  if (!picture || !painter.testRenderHint(QPainter::Antialiasing) ||
      !PathFiller::suits(*picture, matrix.map(bounds())) ||
      std::ranges::count_if(layers_, isUnusual) > MostUnusual) {
    return false;
  }
  PathFiller filler(*picture, matrix);
  QPainterPathStroker stroker;
  stroker.setCapStyle(Qt::RoundCap);
  stroker.setJoinStyle(Qt::RoundJoin);
  for (const Layer& layer : layers_) {
    if (isUnusual(layer)) {
      paintLayer(layer, painter);
      continue;
    }
    if (layer.fill.kind != Paint::Kind::None) filler.fill(layer.path, layer.fill);
    if (layer.line.kind == Paint::Kind::None) continue;
    // The painter has a quick way of its own for lines that are no wider than a pixel.
    if (layer.lineWidth * matrix.stretch() <= 1.0001) {
      paintLayer(layer, painter, /*withFill=*/false);
    } else {
      stroker.setWidth(layer.lineWidth);
      filler.fill(stroker.createStroke(layer.path), layer.line);
    }
  }
  return true;
}

VectorDrawing::Extent VectorDrawing::extentOf(const Layer& layer) {
  constexpr double PiecesOfACurve = 8;
  Extent extent{.size = layer.path.controlPointRect().size()};
  QPointF last, first;
  for (int i = 0; i < layer.path.elementCount(); ++i) {
    QPainterPath::Element point = layer.path.elementAt(i);
    // A fill closes what was left open.
    if (i > 0) extent.length += ((point.isMoveTo() ? first : point) - last).manhattanLength();
    if (point.isMoveTo()) first = point;
    last = point;
    extent.pieces += point.isCurveTo() ? PiecesOfACurve : 1;
  }
  extent.length += (first - last).manhattanLength();
  double period = std::accumulate(layer.dashes.begin(), layer.dashes.end(), 0.0) * layer.lineWidth;
  if (!layer.dashes.empty()) {
    extent.dashes = (extent.length / period + extent.pieces) * double(layer.dashes.size()) / 2;
  }
  return extent;
}

double VectorDrawing::paintTime(double scale, QSizeF picture) const {
  // The painter walks along each edge, and sorts its pixels in among those of the same row. What
  // reaches too far for its numbers it first cuts, each piece against each.
  auto fill = [&](const Paint& paint, QSizeF size, double area, double edges, double pieces) {
    constexpr double Furthest = 16'000;
    size *= scale;
    edges *= scale;
    QSizeF shown = size.boundedTo(picture);
    double inARow = std::min(shown.width(), edges / std::max(shown.height(), 1.0));
    double time = 3 * Effort::Microsecond + 150 * pieces + edges * (15 + 1.5 * inARow) +
                  fillTime(paint) * std::min(area * scale * scale, shown.width() * shown.height());
    if (!paint.stops.empty()) time += (20.0 + paint.stops.size()) * Effort::Microsecond;
    if (std::max(size.width(), size.height()) > Furthest) time += 2000 * pieces * pieces;
    return time;
  };
  if (extents_.empty()) {
    for (const Layer& layer : layers_) extents_.push_back(extentOf(layer));
  }
  double time = 0;
  for (size_t i = 0; i < layers_.size(); ++i) {
    const Layer& layer = layers_[i];
    const auto& [size, length, pieces, dashes] = extents_[i];
    time += 100 * pieces;
    if (layer.fill.kind != Paint::Kind::None) {
      time += fill(layer.fill, size, size.width() * size.height(), length, pieces);
    }
    if (layer.line.kind == Paint::Kind::None) continue;
    double width = layer.lineWidth, bends = pieces / 4 + 1 + dashes;
    time += fill(layer.line, size + QSizeF(width, width), (length + width * bends) * width,
                 2 * length + 4 * width * bends, 24 * bends);
  }
  return time;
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
