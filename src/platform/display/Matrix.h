#pragma once

#include <QPointF>
#include <QRectF>
#include <algorithm>
#include <cmath>

/// A place, turn and size in the plane: x' = a·x + c·y + tx, y' = b·x + d·y + ty.
struct Matrix {
  double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

  static Matrix translation(double x, double y) { return {1, 0, 0, 1, x, y}; }
  static Matrix scaling(double x, double y) { return {x, 0, 0, y, 0, 0}; }
  static Matrix rotation(double degrees) {
    double angle = degrees * M_PI / 180;
    return {std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle), 0, 0};
  }

  /// First `inner`, then this.
  Matrix operator*(const Matrix& inner) const {
    return {a * inner.a + c * inner.b,        b * inner.a + d * inner.b,
            a * inner.c + c * inner.d,        b * inner.c + d * inner.d,
            a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
  }
  QPointF map(QPointF p) const { return {a * p.x() + c * p.y() + tx, b * p.x() + d * p.y() + ty}; }
  /// The upright box around the mapped rectangle.
  QRectF map(const QRectF& r) const {
    double x = a * r.x() + c * r.y() + tx, y = b * r.x() + d * r.y() + ty;
    double aw = a * r.width(), ch = c * r.height(), bw = b * r.width(), dh = d * r.height();
    return {x + std::min(aw, 0.0) + std::min(ch, 0.0), y + std::min(bw, 0.0) + std::min(dh, 0.0),
            std::abs(aw) + std::abs(ch), std::abs(bw) + std::abs(dh)};
  }
  double determinant() const { return a * d - b * c; }
  /// The most by which it makes any line longer, roughly.
  double stretch() const { return std::max(std::hypot(a, b), std::hypot(c, d)); }
  /// Whether it enlarges and moves by no more than that. Never for what isn't a number.
  bool isWithin(double scale, double reach) const {
    return std::abs(a) <= scale && std::abs(b) <= scale && std::abs(c) <= scale &&
           std::abs(d) <= scale && std::abs(tx) <= reach && std::abs(ty) <= reach;
  }
  bool isUpright() const { return b == 0 && c == 0; }
  /// Undefined for a matrix that flattens everything; it gives back the identity then.
  Matrix inverted() const {
    double det = determinant();
    if (det == 0 || !std::isfinite(det)) return {};
    return {d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det};
  }

  friend bool operator==(const Matrix&, const Matrix&) = default;
};

/// Whether no edge is further from the origin. Never for what isn't a number.
inline bool liesWithin(const QRectF& rect, double reach) {
  return std::abs(rect.left()) <= reach && std::abs(rect.right()) <= reach &&
         std::abs(rect.top()) <= reach && std::abs(rect.bottom()) <= reach;
}
