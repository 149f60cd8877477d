#pragma once

#include <memory>

#include "platform/display/Drawing.h"
#include "platform/display/Filter.h"

class Bitmap;
class QImage;
class Node;

/// A picture made of pixels. Many nodes may show the same one; when it is changed they all look
/// different, and when it is freed they show nothing.
class Pixels : public Drawing {
 public:
  static constexpr int MaxSide = 8192;
  static constexpr qint64 MaxDecoded = 16 << 20;  // pixels

  /// Pixels of one colour, transparent unless told otherwise. Throws for impossible sizes.
  Pixels(int width, int height, unsigned argb = 0);
  explicit Pixels(const QImage& image);
  ~Pixels() override;

  /// Reads PNG, JPEG, GIF, WebP or BMP. A null picture means that the bytes hold none, or one that
  /// is too large. This part may run on any thread.
  static QImage decode(const QByteArray& bytes, qint64 maxPixels = MaxDecoded);

  int width() const;
  int height() const;
  bool isFreed() const { return width() == 0; }
  /// Gives the memory back, whoever still shows the picture.
  void free();

  /// Colours are alpha, red, green, blue; 0 outside the picture.
  unsigned pixel(int x, int y) const;
  void setPixel(int x, int y, unsigned argb);
  void fill(const QRect& area, unsigned argb);
  /// Draws a node and all in it over the picture, on stage or not. The matrix takes the place of
  /// the node's own place and size.
  void draw(Node& node, const Matrix& matrix = {});
  void draw(const Pixels& other, const QRect& from, QPoint to);
  void apply(const std::vector<Filter>& filters);

  Ref<Pixels> copy(const QRect& area) const;
  Ref<Pixels> scaled(int width, int height) const;
  /// The smallest rectangle that holds everything that isn't fully transparent.
  QRect usedArea() const;

  QByteArray toPng() const;
  QByteArray toJpeg(int quality = 80) const;  // on white

  QRectF bounds() const override { return {0, 0, double(width()), double(height())}; }
  void paint(QPainter& painter) const override;
  double paintTime(double scale, QSizeF picture) const override;
  const QImage* image() const override { return image_.get(); }

 private:
  friend class Bitmap;
  QImage& edit();

  std::unique_ptr<QImage> image_;
  std::vector<Bitmap*> shownBy_;
};
