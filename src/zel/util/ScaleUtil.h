#pragma once

#include <QRectF>

class ScaleUtil {
 public:
  ScaleUtil() = delete;

  /// The largest rectangle of the source's proportions that fits into a box of that size. It stays
  /// at the source's place.
  static QRectF getFitRect(const QRectF& source, const QSizeF& box) {
    return {source.topLeft(), source.size().scaled(box, Qt::KeepAspectRatio)};
  }
};
