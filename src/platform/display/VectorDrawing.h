#pragma once

#include <QPainterPath>
#include <vector>

#include "platform/display/Drawing.h"
#include "platform/display/Paint.h"

/// A picture of filled and lined paths, one over the other.
class VectorDrawing : public Drawing {
 public:
  struct Layer {
    QPainterPath path;
    Paint fill;
    Paint line;
    double lineWidth = 0;
    bool roundCaps = true;
    std::vector<double> dashes;  // in line widths
  };

  VectorDrawing() = default;
  explicit VectorDrawing(std::vector<Layer> layers) : layers_(std::move(layers)) {}

  const std::vector<Layer>& layers() const { return layers_; }
  /// For those who still build the drawing; whoever shows it must be told.
  std::vector<Layer>& edit();

  QRectF bounds() const override;
  void paint(QPainter& painter) const override;
  double paintTime(double scale, QSizeF picture) const override;
  std::optional<PlainRect> plainRect() const override;
  bool isWarpable() const override { return true; }
  bool contains(QPointF point) const override;

 private:
  bool paintSmall(QPainter& painter) const;

  /// Of a layer, in its own units: what the time of painting it depends on.
  struct Extent {
    QSizeF size;
    double length = 0;  // of its path, rather too long
    double pieces = 0;  // straight ones, of which the painter makes its path
    double dashes = 0;
  };
  static Extent extentOf(const Layer& layer);

  std::vector<Layer> layers_;
  mutable std::vector<Extent> extents_;
  mutable std::optional<QRectF> bounds_;
  mutable std::optional<std::optional<PlainRect>> plainRect_;
};
