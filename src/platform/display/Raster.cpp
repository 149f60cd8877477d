/*
 * Works straight on premultiplied 32-bit pixels: it recolours them in place, shrinks a picture to
 * half its size, and looks for an opaque rectangle around the middle. The functions share no
 * state, and they expect images with four bytes to a pixel.
 */
#include "platform/display/Raster.h"

#include <algorithm>
#include <functional>
#include <numeric>

void applyColors(QImage& image, const ColorMatrix& colors) {
  const auto& m = colors.m;
  for (int y = 0, width = image.width(); y < image.height(); ++y) {
    auto* line = reinterpret_cast<QRgb*>(image.scanLine(y));
    for (int x = 0; x < width; ++x) {
      QRgb pixel = line[x];
      float r = qRed(pixel), g = qGreen(pixel), b = qBlue(pixel), a = qAlpha(pixel);
      if (a == 0 && m[19] == 0) continue;
      // Premultiplied channels stay so: the offsets are scaled by the alpha instead.
      float share = a / 255;
      float alpha = std::clamp(m[15] * r + m[16] * g + m[17] * b + m[18] * a + m[19], 0.0f, 255.0f);
      float scale = a > 0 ? alpha / a : 1;
      // The sum is the new colour times the old share, and the scale turns that into the new
      // share. An offset of 51 on a black pixel with alpha 128 gives 51 * 128 / 255 = 25.6, stored
      // as 26. No channel may exceed the alpha, hence the upper limit.
      auto channel = [&](int row) {
        const float* w = &m[row * 5];
        float value = w[0] * r + w[1] * g + w[2] * b + w[3] * a * share + w[4] * share;
        return static_cast<int>(std::clamp(value * scale, 0.0f, alpha) + 0.5f);
      };
      line[x] = qRgba(channel(0), channel(1), channel(2), static_cast<int>(alpha + 0.5f));
    }
  }
}

void halve(const QImage& from, QImage& to) {
  for (int y = 0, width = to.width(); y < to.height(); ++y) {
    const auto* upper = reinterpret_cast<const QRgb*>(from.constScanLine(2 * y));
    const auto* lower = reinterpret_cast<const QRgb*>(from.constScanLine(2 * y + 1));
    auto* line = reinterpret_cast<QRgb*>(to.scanLine(y));
    for (int x = 0; x < width; ++x) {
      // Two channels are summed in one number, 16 bits apart. Four times 255 and the 2 for
      // rounding make 1022, so neither runs into the other. 1, 2, 2, 2 gives 9 / 4, stored as 2.
      unsigned low = 0x020002, high = 0x020002;
      for (QRgb pixel : {upper[2 * x], upper[2 * x + 1], lower[2 * x], lower[2 * x + 1]}) {
        low += pixel & 0xFF00FF;
        high += pixel >> 8 & 0xFF00FF;
      }
      // The high pair was moved down by 8 bits; moving it up by 6 puts it back and divides by four
      // at once.
      line[x] = (low >> 2 & 0xFF00FF) | (high << 6 & 0xFF00FF00);
    }
  }
}

QRect solidPart(const QImage& image) {
  if (image.isNull()) return {};
  auto rowAt = [&](int y) { return reinterpret_cast<const QRgb*>(image.constScanLine(y)); };
  QPoint middle = image.rect().center();
  const QRgb* row = rowAt(middle.y());
  int left = middle.x(), right = middle.x();
  while (left > 0 && qAlpha(row[left - 1]) == 255) --left;
  while (right < image.width() && qAlpha(row[right]) == 255) ++right;

  auto isSolid = [&](int y) {
    // The alpha of all pixels joined by "and" is 255 only if each of them has 255.
    return qAlpha(std::reduce(rowAt(y) + left, rowAt(y) + right, ~0u, std::bit_and())) == 255;
  };
  int top = middle.y(), bottom = middle.y() + 1;
  // This must come before the rows are tried, as every row would pass for solid over an empty
  // stretch.
  if (left == right) return {};
  while (top > 0 && isSolid(top - 1)) --top;
  while (bottom < image.height() && isSolid(bottom)) ++bottom;
  return {left, top, right - left, bottom - top};
}
