#pragma once

#include <QImage>
#include <QPainterPath>
#include <vector>

#include "platform/display/Paint.h"

/// Fills paths with smooth edges into a small picture. It gives what `QPainter` gives, but for
/// rounding, in a fraction of the time: most of the game's art is many small shapes, and that
/// painter is made for few large ones.
///
/// Each edge notes in the cells that it crosses by how much it changes the covered share of a
/// pixel. Summing a row from the left then tells how much of each pixel lies inside.
class PathFiller {
 public:
  /// Whether it is the one for that picture, in which all paths will lie within that box.
  static bool suits(const QImage& picture, const QRectF& box);
  /// Besides colours it knows the usual gradients: those that end in their last colour and have no
  /// focus.
  static bool knows(const Paint& gradient);

  /// One at a time on each thread.
  PathFiller(QImage& picture, const Matrix& toPicture);
  void fill(const QPainterPath& path, const Paint& paint);

 private:
  struct Point {
    float x, y;
  };
  /// The cells of a row that edges have touched.
  struct Stretch {
    int from, to;
  };

  Point placeOf(QPointF point) const;
  void lineTo(Point to);
  void curveTo(QPointF from, QPointF first, QPointF second, QPointF to, int halvings);
  void crossRow(int row, float fromX, float toX, float height);
  template <class Colors>
  void sweep(Colors colors, bool isOddEven);

  QImage& picture_;
  Matrix toPicture_;
  double flatness_;     // in the paths' units
  int width_, height_;  // of the cells, which reach a little beyond the picture
  float* cells_;        // all zero between two fills
  std::vector<Stretch> rows_;
  int top_, bottom_ = 0;
  Point pen_{};
};
