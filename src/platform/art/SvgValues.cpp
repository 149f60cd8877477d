/*
 * Turns the texts of SVG attributes into numbers, lists, matrices, painter paths and colours; an
 * empty optional means that the text could not be read. Lists, transforms and paths share one
 * scanner, whose failure flag stays set once raised. A number that fails reads as 0 meanwhile, so
 * a path command is read to its end before the flag is looked at. The scanner only finds where a
 * number ends and leaves its value and bounds to `svg::number`.
 */
#include "platform/art/SvgValues.h"

#include <QColor>

namespace svg {

namespace {

/// Reads numbers and letters one after the other, as SVG packs them.
class Scanner {
 public:
  explicit Scanner(QStringView text) : text_(text) {}

  void skip() {
    while (at_ < text_.size() && (text_[at_].isSpace() || text_[at_] == ',')) ++at_;
  }
  bool atEnd() {
    skip();
    return at_ >= text_.size();
  }
  bool atNumber() {
    if (atEnd()) return false;
    QChar c = text_[at_];
    return c.isDigit() || c == '-' || c == '+' || c == '.';
  }
  QChar letter() {
    skip();
    return at_ < text_.size() ? text_[at_++] : QChar();
  }
  /// Arc flags may stand without anything between them and the next number.
  bool flag() {
    QChar c = letter();
    failed_ |= c != '0' && c != '1';
    return c == '1';
  }
  // Ends where a number can't go on, so "10-5.5.5" reads as 10, -5.5 and 0.5 in three calls. An
  // `e` belongs to it only when a digit or a sign follows.
  double number() {
    skip();
    qsizetype start = at_;
    auto digits = [&] {
      while (at_ < text_.size() && text_[at_].isDigit()) ++at_;
    };
    if (at_ < text_.size() && (text_[at_] == '-' || text_[at_] == '+')) ++at_;
    digits();
    if (at_ < text_.size() && text_[at_] == '.') {
      ++at_;
      digits();
    }
    if (at_ + 1 < text_.size() && (text_[at_] == 'e' || text_[at_] == 'E') &&
        (text_[at_ + 1].isDigit() || text_[at_ + 1] == '-' || text_[at_ + 1] == '+')) {
      at_ += 2;
      digits();
    }
    auto value = svg::number(text_.mid(start, at_ - start));
    failed_ |= !value;
    return value.value_or(0);
  }
  QPointF point(QPointF base) {
    // Read before the sum below, as C++ does not fix the order in which two arguments of a call
    // are evaluated.
    double x = number();
    return base + QPointF(x, number());
  }
  bool failed() const { return failed_; }
  QStringView until(QChar end) {
    qsizetype found = text_.indexOf(end, at_);
    if (found < 0) {
      failed_ = true;
      return {};
    }
    QStringView part = text_.mid(at_, found - at_);
    at_ = found + 1;
    return part;
  }

 private:
  QStringView text_;
  qsizetype at_ = 0;
  bool failed_ = false;
};

// Maps both ends into the unit circle's space, finds the centre there and maps curves of about a
// quarter turn at most back again. Half a chord of 0.6 puts the centre 0.8 from the chord's
// middle; from 1 on the ellipse is too small to reach both ends, so the centre is the middle and
// the radius grows to fit.
void arc(QPainterPath& path, double rx, double ry, double degrees, bool large, bool sweep,
         QPointF to) {
  QPointF from = path.currentPosition();
  rx = std::abs(rx);
  ry = std::abs(ry);
  if (rx == 0 || ry == 0 || from == to) return path.lineTo(to);
  // In the space where the ellipse is a circle of radius 1.
  Matrix circle = Matrix::rotation(degrees) * Matrix::scaling(rx, ry);
  Matrix back = circle.inverted();
  QPointF a = back.map(from), b = back.map(to), middle = (a + b) / 2, half = (b - a) / 2;
  double distance = std::hypot(half.x(), half.y());
  // Written so that NaN, too, ends in a straight line.
  if (!(distance > 1e-9 && distance < 1e9)) return path.lineTo(to);
  double reach = distance < 1 ? std::sqrt(1 - distance * distance) / distance : 0;
  if (large == sweep) reach = -reach;
  QPointF center = middle + QPointF(-half.y(), half.x()) * reach;
  double radius = std::max(distance, 1.0);
  double start = std::atan2(a.y() - center.y(), a.x() - center.x());
  double end = std::atan2(b.y() - center.y(), b.x() - center.x());
  // `atan2` knows nothing of direction: from 170° to -170° with `sweep`, the end becomes 190°,
  // which leaves a way of 20°.
  if (sweep && end < start) end += 2 * M_PI;
  if (!sweep && end > start) end -= 2 * M_PI;
  // The small allowance keeps a quarter turn in one piece when rounding has made it slightly
  // longer.
  int pieces = std::max(1, static_cast<int>(std::ceil(std::abs(end - start) / (M_PI / 2) - 1e-6)));
  // A step below 0 makes the handle negative as well, so the same formulas serve both directions.
  double step = (end - start) / pieces, handle = 4.0 / 3 * std::tan(step / 4);
  for (int i = 0; i < pieces; ++i) {
    double t0 = start + i * step, t1 = t0 + step;
    QPointF p0(std::cos(t0), std::sin(t0)), p1(std::cos(t1), std::sin(t1));
    QPointF c0 = p0 + QPointF(-p0.y(), p0.x()) * handle,
            c1 = p1 - QPointF(-p1.y(), p1.x()) * handle;
    auto place = [&](QPointF p) { return circle.map(center + p * radius); };
    // The last piece ends on the given point itself, so that rounding leaves no gap before the
    // next segment.
    path.cubicTo(place(c0), place(c1), i == pieces - 1 ? to : place(p1));
  }
}

/// Nearly all numbers are a few digits with a point. Both sides of the division are exact, so the
/// result is that of the general reader, in a fraction of its time.
std::optional<double> shortDecimal(QStringView text) {
  bool negative = text.startsWith(u'-'), afterPoint = false, hasDigits = false;
  // Up to 12 digits stay below 2^53, where a double holds whole numbers exactly.
  if (text.size() > 12) return std::nullopt;
  double digits = 0, divisor = 1;
  for (QChar c : text.mid(negative)) {
    // Only the first point passes; a second one falls through to the digit test and is refused.
    // "-1.25" becomes 125 over 100, then negative.
    if (c == u'.' && !std::exchange(afterPoint, true)) continue;
    if (c < u'0' || c > u'9') return std::nullopt;
    digits = digits * 10 + (c.unicode() - u'0');
    hasDigits = true;
    if (afterPoint) divisor *= 10;
  }
  if (!hasDigits) return std::nullopt;
  return (negative ? -digits : digits) / divisor;
}

}  // namespace

std::optional<double> number(QStringView text) {
  bool good = true;
  auto plain = shortDecimal(text);
  double value = plain ? *plain : text.toDouble(&good);
  if (!good || !(std::abs(value) <= Largest)) return std::nullopt;
  return std::abs(value) < 1e-9 ? 0 : value;
}

// Stops at the first thing that can't begin a number: "3 4 x" gives 3 and 4, and an empty text
// gives an empty list.
std::optional<std::vector<double>> numbers(QStringView text) {
  std::vector<double> all;
  Scanner scanner(text);
  while (scanner.atNumber()) all.push_back(scanner.number());
  if (scanner.failed()) return std::nullopt;
  return all;
}

// Multiplies from left to right, so the last transform written acts first: "translate(10)
// scale(2)" takes (1, 1) to (12, 2).
std::optional<Matrix> transform(QStringView text) {
  Matrix result;
  Scanner scanner(text);
  while (!scanner.atEnd()) {
    QStringView name = scanner.until('(').trimmed();
    auto read = numbers(scanner.until(')'));
    if (!read || scanner.failed()) return std::nullopt;
    const std::vector<double>& n = *read;
    auto arg = [&](size_t i, double standard) { return i < n.size() ? n[i] : standard; };
    if (name == u"translate") {
      result = result * Matrix::translation(arg(0, 0), arg(1, 0));
    } else if (name == u"scale") {
      result = result * Matrix::scaling(arg(0, 1), arg(1, arg(0, 1)));
    } else if (name == u"rotate") {
      result = result * Matrix::translation(arg(1, 0), arg(2, 0)) * Matrix::rotation(arg(0, 0)) *
               Matrix::translation(-arg(1, 0), -arg(2, 0));
    } else if (name == u"matrix" && n.size() == 6) {
      result = result * Matrix{n[0], n[1], n[2], n[3], n[4], n[5]};
    } else {
      return std::nullopt;
    }
  }
  if (scanner.failed()) return std::nullopt;
  return result;
}

std::optional<QPainterPath> path(QStringView text) {
  QPainterPath path;
  constexpr qsizetype LettersOfAPoint = 7, MostForeseen = 256;
  path.reserve(static_cast<int>(std::min(text.size() / LettersOfAPoint + 2, MostForeseen)));
  Scanner scanner(text);
  QChar command, previous;
  QPointF control;  // of the last curve, for smooth ones
  while (!scanner.atEnd()) {
    if (!scanner.atNumber()) {
      command = scanner.letter();
    } else if (command == 'M') {
      command = 'L';  // further points of a move are lines
    } else if (command == 'm') {
      command = 'l';
    }
    QPointF now = path.currentPosition();
    QPointF base = command.isLower() ? now : QPointF();
    QChar kind = command.toUpper();
    auto mirrored = [&](const char* kinds) {
      // Mirrors only after a curve of the same family: at (10, 0) with the control at (8, 3) it
      // gives (12, -3). `strchr` also finds the closing zero, hence the test for a null
      // `previous`.
      return strchr(kinds, previous.toLatin1()) && !previous.isNull() ? now * 2 - control : now;
    };
    switch (kind.toLatin1()) {
      case 'M':
        path.moveTo(scanner.point(base));
        break;
      case 'L':
        path.lineTo(scanner.point(base));
        break;
      case 'H':
        path.lineTo(base.x() + scanner.number(), now.y());
        break;
      case 'V':
        path.lineTo(now.x(), base.y() + scanner.number());
        break;
      case 'C': {
        QPointF first = scanner.point(base);
        control = scanner.point(base);
        path.cubicTo(first, control, scanner.point(base));
        break;
      }
      case 'S': {
        QPointF first = mirrored("CS");
        control = scanner.point(base);
        path.cubicTo(first, control, scanner.point(base));
        break;
      }
      case 'Q':
        control = scanner.point(base);
        path.quadTo(control, scanner.point(base));
        break;
      case 'T':
        control = mirrored("QT");
        path.quadTo(control, scanner.point(base));
        break;
      case 'A': {
        double rx = scanner.number(), ry = scanner.number(), angle = scanner.number();
        bool large = scanner.flag(), sweep = scanner.flag();
        arc(path, rx, ry, angle, large, sweep, scanner.point(base));
        break;
      }
      case 'Z':
        path.closeSubpath();
        // A close takes no numbers, so it must not be repeated: with the command kept, a number
        // after it would never be consumed and the loop would not end. Cleared, it leads to the
        // default case.
        command = QChar();
        break;
      default:
        return std::nullopt;
    }
    if (scanner.failed()) return std::nullopt;
    previous = kind;
  }
  return path;
}

// Takes the names and notations that `QColor` knows and drops the alpha: "red" gives 0xFF0000.
std::optional<unsigned> color(QStringView text) {
  QColor color = QColor::fromString(text.trimmed());
  if (!color.isValid()) return std::nullopt;
  return color.rgb() & 0xFFFFFF;
}

}  // namespace svg
