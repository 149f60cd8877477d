#pragma once

#include <list>
#include <memory>
#include <optional>

#include "platform/base/Object.h"
#include "platform/display/ColorMatrix.h"
#include "platform/display/Effort.h"
#include "platform/display/Matrix.h"

class QImage;
class QPainter;
struct Raster;

/// Something to see: a vector picture, a bitmap, a laid-out text. Many nodes may show the same
/// drawing, and they share its rasters: finished pictures at the sizes, angles and colours at which
/// it is shown. A drawing that changes drops them, and its nodes must say that they look different.
class Drawing : public Object {
 public:
  /// A rectangle of one colour, which needs no raster.
  struct PlainRect {
    QRectF rect;
    unsigned argb;
  };

  Drawing();
  ~Drawing() override;

  /// The box around everything, lines and transparent fills included.
  virtual QRectF bounds() const = 0;
  /// How far the paint really reaches: letters may stand out of their line.
  virtual QRectF inkBounds() const { return bounds(); }
  virtual void paint(QPainter& painter) const = 0;
  /// How long `paint` takes at that scale, into a picture of that size; as in `Effort`.
  virtual double paintTime(double scale, QSizeF picture) const = 0;
  /// The pixels themselves, when the drawing is nothing else.
  virtual const QImage* image() const { return nullptr; }
  virtual std::optional<PlainRect> plainRect() const { return std::nullopt; }
  /// It may be turned and scaled as a picture, and look as if it had been painted so. Letters
  /// don't.
  virtual bool isWarpable() const { return false; }
  /// Whether a pointer at that place is on the drawing.
  virtual bool contains(QPointF point) const { return bounds().contains(point); }

  /// The picture to put on screen for a node that stands like this, within a rectangle of the
  /// screen. A kept one serves as long as it is less than a third of a pixel off. A new one is paid
  /// for from the allowance; null when that doesn't suffice.
  const Raster* raster(const Matrix& toScreen, const ColorMatrix& colors, const QRectF& visible,
                       Effort& allowance);

  void dropRasters();

  /// Frees rasters that were not shown lately while all together take more than `budget` bytes.
  static void trimRasters(size_t budget);
  static size_t rasterBytes();

 private:
  bool rasterize(Raster& raster, const QRectF& needed, Effort& allowance) const;
  bool warp(Raster& raster, Effort& allowance);
  const Raster* patternFor(const Raster& wanted, Effort& allowance);
  const Raster* hold(std::unique_ptr<Raster> raster);

  std::list<std::unique_ptr<Raster>> rasters_;
};
