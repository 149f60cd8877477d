/*
 * Fills paths with smooth edges into small pictures by adding up signed areas. fill() flattens the
 * outline into lines, lineTo() cuts these into rows, and crossRow() notes in a grid of cells how
 * much the coverage changes there. sweep() then sums each row from left to right, turns the sums
 * into coverage and blends the colours in. The grid is shared by all fillers of a thread and must
 * be all zero between fills, which sweep() sees to by clearing each cell as it reads it.
 */
#include "platform/display/PathFiller.h"

#include <algorithm>
#include <array>

#include "platform/display/Blit.h"

namespace {

constexpr int Rim = 3;  // cells around the picture; the outline of a line may stand out a little
constexpr int MostCells = 320 * 320;

/// Premultiplied red, green, blue and alpha, from 0 to 255.
std::array<float, 4> channelsOf(unsigned rgb, double alpha) {
  // An alpha that isn't a number fails the comparison and counts as 0.
  float a = alpha > 0 ? float(std::min(alpha, 1.0)) : 0;
  return {qRed(rgb) * a, qGreen(rgb) * a, qBlue(rgb) * a, 255 * a};
}

QRgb pixelOf(const std::array<float, 4>& c) {
  return qRgba(int(c[0] + 0.5f), int(c[1] + 0.5f), int(c[2] + 0.5f), int(c[3] + 0.5f));
}

void cover(QRgb& target, QRgb color, unsigned coverage) {
  if (coverage != 255) color = scaledPixel(color, coverage);
  // The four channels are added as one number. That relies on premultiplied pixels, where no
  // colour exceeds its alpha, so that no sum passes 255 and carries into the next channel.
  target = qAlpha(color) == 255 ? color : color + scaledPixel(target, 255 - qAlpha(color));
}

/// The colours of a gradient's pixels. Each step of it is mixed when a pixel first needs it.
class Shades {
 public:
  Shades(const Paint& paint, const Matrix& toPicture) : paint_(paint) {
    // To where the gradient runs along x, or outwards from the origin, one step a unit.
    QPointF along = paint.to - paint.from;
    double squared = QPointF::dotProduct(along, along);
    Matrix measure =
        paint.kind == Paint::Kind::Linear
            ? Matrix{Last * along.x() / squared, 0, Last * along.y() / squared, 0, 0, 0}
            : Matrix::scaling(Last / paint.radius, Last / paint.radius);
    // Read from right to left: to the pixel's centre, back into the gradient's space, relative to
    // its start, then to steps.
    toSteps_ = measure * Matrix::translation(-paint.from.x(), -paint.from.y()) *
               (toPicture * paint.matrix).inverted() * Matrix::translation(0.5, 0.5);
  }

  QRgb operator()(int x, int y) {
    QPointF at = toSteps_.map(QPointF(x, y));
    double far =
        paint_.kind == Paint::Kind::Linear ? at.x() : std::sqrt(QPointF::dotProduct(at, at));
    // Clamping pads the gradient at both ends. A linear gradient without length gives no number
    // here, which fails the comparison and takes step 0.
    int step = far > 0 ? int(std::min<double>(far, Last) + 0.5) : 0;
    if (!std::exchange(isMixed_[step], true)) steps_[step] = mix(double(step) / Last);
    return steps_[step];
  }

 private:
  static constexpr int Last = 1023;

  QRgb mix(double at) const {
    const auto& stops = paint_.stops;
    // The last stop is left out of the search, so there is a stop to point at even beyond it. This
    // needs at least one stop, and all in ascending order.
    auto next = std::ranges::lower_bound(stops.begin(), stops.end() - 1, at, {}, &Paint::Stop::at);
    auto color = channelsOf(next->color, next->alpha * paint_.alpha);
    if (next == stops.begin() || next->at <= at) return pixelOf(color);
    auto before = channelsOf(next[-1].color, next[-1].alpha * paint_.alpha);
    // The share of the earlier stop: at 0.25 between stops at 0 and 1 it is 0.75.
    float share = float((next->at - at) / (next->at - next[-1].at));
    for (int i = 0; i < 4; ++i) color[i] += (before[i] - color[i]) * share;
    return pixelOf(color);
  }

  const Paint& paint_;
  Matrix toSteps_;
  std::array<bool, Last + 1> isMixed_{};
  std::array<QRgb, Last + 1> steps_;
};

}  // namespace

// Must hold before a filler is made, as the shared grid has a fixed size. A square picture may be
// up to 314 pixels wide, since 314 + 6 = 320.
bool PathFiller::suits(const QImage& picture, const QRectF& box) {
  return picture.format() == QImage::Format_ARGB32_Premultiplied &&
         qint64(picture.width() + 2 * Rim) * (picture.height() + 2 * Rim) <= MostCells &&
         QRectF(picture.rect()).adjusted(-1, -1, 1, 1).contains(box);
}

// Stops must strictly ascend, or mix() could divide by zero. A radial gradient needs its focus at
// the centre because Shades measures from the focus alone.
bool PathFiller::knows(const Paint& gradient) {
  const auto& stops = gradient.stops;
  auto isBefore = [](const Paint::Stop& a, const Paint::Stop& b) { return a.at < b.at; };
  return !stops.empty() && stops.front().at >= 0 && stops.back().at <= 1 &&
         std::ranges::adjacent_find(stops, std::not_fn(isBefore)) == stops.end() &&
         gradient.spread == Paint::Spread::Pad &&
         (gradient.kind == Paint::Kind::Linear || gradient.from == gradient.to);
}

PathFiller::PathFiller(QImage& picture, const Matrix& toPicture)
    : picture_(picture),
      toPicture_(toPicture),
      flatness_(0.25 / toPicture.stretch()),
      width_(picture.width() + 2 * Rim),
      height_(picture.height() + 2 * Rim),
      rows_(height_, {width_, 0}),
      top_(height_) {
  thread_local std::vector<float> cells(MostCells);
  cells_ = cells.data();
}

void PathFiller::fill(const QPainterPath& path, const Paint& paint) {
  Point start = pen_;
  QPointF last;
  for (int i = 0, count = path.elementCount(); i < count; ++i) {
    QPainterPath::Element element = path.elementAt(i);
    QPointF point = element;
    if (element.isMoveTo()) {
      // Closes the previous outline, since only closed ones bring the sums in sweep() back to
      // zero. Before the first outline it does nothing.
      lineTo(start);
      start = pen_ = placeOf(point);
    } else if (element.isLineTo()) {
      lineTo(placeOf(point));
    } else {
      constexpr int MostHalvings = 9;
      // A curve takes three elements: two handles and its end.
      point = path.elementAt(i + 2);
      curveTo(last, element, path.elementAt(i + 1), point, MostHalvings);
      i += 2;
    }
    last = point;
  }
  lineTo(start);

  bool isOddEven = path.fillRule() == Qt::OddEvenFill;
  if (paint.kind != Paint::Kind::Color) return sweep(Shades(paint, toPicture_), isOddEven);
  sweep([color = pixelOf(channelsOf(paint.color, paint.alpha))](int, int) { return color; },
        isOddEven);
}

/// Among the cells whatever the numbers are, and in 64ths of a pixel.
PathFiller::Point PathFiller::placeOf(QPointF point) const {
  auto snapped = [](double at, int cells) {
    // The cap leaves one cell free at the far side, because crossRow() also writes to the cell
    // after an edge. What lies before the rim, or isn't a number, goes to 0.
    return at > -Rim ? int(std::min(at + Rim, cells - 2.0) * 64 + 0.5) / 64.0f : 0;
  };
  point = toPicture_.map(point);
  return {snapped(point.x(), width_), snapped(point.y(), height_)};
}

/// Halves it until its handles lie close to the line between its ends.
void PathFiller::curveTo(QPointF from, QPointF first, QPointF second, QPointF to, int halvings) {
  QPointF chord = to - from;
  double length = chord.manhattanLength();
  // The cross product is the distance from the chord times the chord's length, hence the length in
  // the comparison below. For a chord of (100, 0) and handles 1 away, 100 + 100 is well over 0.25
  // * 100, so the curve is halved. When the ends nearly meet, the distance from the start serves
  // instead.
  auto distance = [&](QPointF handle) {
    handle -= from;
    if (length <= 1) return handle.manhattanLength();
    return std::abs(chord.x() * handle.y() - chord.y() * handle.x());
  };
  bool isBent = distance(first) + distance(second) >= flatness_ * std::max(length, 1.0);
  if (!isBent || halvings == 0) return lineTo(placeOf(to));
  // The middle lies on the curve and joins two halves with handles of their own. Nine halvings
  // make at most 512 lines.
  QPointF early = (from + first) / 2, between = (first + second) / 2, late = (second + to) / 2;
  QPointF in = (early + between) / 2, out = (between + late) / 2, middle = (in + out) / 2;
  curveTo(from, early, in, middle, halvings - 1);
  curveTo(middle, out, late, to, halvings - 1);
}

void PathFiller::lineTo(Point to) {
  Point from = std::exchange(pen_, to);
  // A level line changes no coverage.
  if (from.y == to.y) return;
  float direction = from.y < to.y ? 1 : -1;
  if (direction < 0) std::swap(from, to);
  float slope = (to.x - from.x) / (to.y - from.y);
  int row = int(from.y);
  top_ = std::min(top_, row);
  Point at = from;
  // From 3.5 to 5 this makes one piece in row 3 and leaves 4 to 5 for the call below, so an edge
  // that ends on a border doesn't touch the next row.
  for (; row + 1 < to.y; ++row) {
    Point next{from.x + (row + 1 - from.y) * slope, float(row + 1)};
    crossRow(row, at.x, next.x, direction * (next.y - at.y));
    at = next;
  }
  crossRow(row, at.x, to.x, direction * (to.y - at.y));
  bottom_ = std::max(bottom_, row + 1);
}

/// A piece of an edge covers what is to its right: of its own cell a part, of all further ones its
/// whole height.
inline void PathFiller::crossRow(int row, float fromX, float toX, float height) {
  float left = std::min(fromX, toX), right = std::max(fromX, toX);
  int column = int(left), last = int(right);
  Stretch& touched = rows_[row];
  touched = {std::min(touched.from, column), std::max(touched.to, last + 2)};
  float* cells = cells_ + row * width_;
  // Splits a share between this cell and the next by the piece's mean place. An upright edge at
  // 5.25 over a full row adds 0.75 to cell 5 and 0.25 to cell 6, so the sum is 0.75 there and 1
  // from then on.
  auto note = [&](float until, float share) {
    float beyond = share * ((left + until) / 2 - column);
    cells[column] += share - beyond;
    cells[column + 1] += beyond;
  };
  if (column == last) return note(right, height);
  float rise = height / (right - left);
  for (; column < last; left = ++column) note(column + 1, (column + 1 - left) * rise);
  note(right, (right - left) * rise);
}

template <class Colors>
void PathFiller::sweep(Colors colors, bool isOddEven) {
  auto* pixels = reinterpret_cast<QRgb*>(picture_.bits());
  const qsizetype stride = picture_.bytesPerLine() / sizeof(QRgb);
  const int shownWidth = width_ - 2 * Rim, shownHeight = height_ - 2 * Rim;
  for (int row = top_; row < bottom_; ++row) {
    auto [column, end] = std::exchange(rows_[row], {width_, 0});
    float* cells = cells_ + row * width_;
    int y = row - Rim;
    float sum = 0;
    while (column < end) {
      // Cells in the rim are summed and cleared as well, since edges left of the picture still
      // cover what is in it.
      sum += std::exchange(cells[column], 0);
      int x = std::max(column - Rim, 0);
      // Up to the next edge all pixels are covered alike.
      for (++column; column < end && cells[column] == 0;) ++column;
      unsigned coverage = unsigned(std::min(std::abs(sum), 1e6f) * 256 + 0.5f);
      // Folds the sum so that every second layer is a hole: 1 gives 256, 2 gives 0, and 1.5 gives
      // 128.
      if (isOddEven) coverage = std::min(coverage % 512, 512 - coverage % 512);
      if (coverage == 0 || y < 0 || y >= shownHeight) continue;
      for (int until = std::min(column - Rim, shownWidth); x < until; ++x) {
        cover(pixels[y * stride + x], colors(x, y), std::min(coverage, 255u));
      }
    }
  }
  // With the rows reset above, the filler is ready for another path.
  top_ = height_;
  bottom_ = 0;
}
