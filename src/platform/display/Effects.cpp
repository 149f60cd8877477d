/*
 * Applies blurs, glows and colour changes to a picture in place, one filter after the other, each
 * working on the result of the one before. The picture doesn't grow, so effectMargin tells how
 * much room the effects need around the content. Lengths in a filter are multiplied by the scale
 * and become whole pixels in effectPixels.
 */
#include "platform/display/Effects.h"

#include <QImage>
#include <algorithm>
#include <cmath>

#include "platform/display/Raster.h"

namespace {

/// No effect reaches further, however large its node is shown.
constexpr double FurthestEffect = 1024;

int effectPixels(double length) {
  // Clamping would let NaN through, and rounding it gives no usable number. The sign is kept, as
  // offsets may be negative.
  if (std::isnan(length)) return 0;
  return static_cast<int>(std::lround(std::clamp(length, -FurthestEffect, FurthestEffect)));
}

/// Averages one line of samples, `step` apart, over a window of 2·radius + 1.
template <int Channels>
void blurLine(const uchar* from, uchar* to, int count, int step, int radius) {
  int window = 2 * radius + 1;
  // Division by the window as a multiplication in 24 bit fixed point. For radius 1 the factor is
  // 5592405; three samples of 255 give 765 times that, and after rounding 255 again. Even a full
  // window stays below 32 bits.
  unsigned factor = (1u << 24) / window;
  unsigned sum[Channels] = {};
  auto at = [&](int i) { return from + static_cast<ptrdiff_t>(i) * step; };
  for (int i = 0; i < std::min(radius, count); ++i) {
    for (int c = 0; c < Channels; ++c) sum[c] += at(i)[c];
  }
  // A running sum: one sample enters and one leaves at each step, so the cost doesn't depend on
  // the radius. Samples beyond the ends count as 0 and the window isn't shortened, so edges fade.
  // The leaving sample must be unblurred, so `from` and `to` can't be the same memory.
  for (int i = 0; i < count; ++i) {
    int in = i + radius, out = i - radius - 1;
    for (int c = 0; c < Channels; ++c) {
      if (in < count) sum[c] += at(in)[c];
      if (out >= 0) sum[c] -= at(out)[c];
      to[static_cast<ptrdiff_t>(i) * step + c] = (sum[c] * factor + (1u << 23)) >> 24;
    }
  }
}

/// The same down all columns at once, so that memory is read in its order.
void blurColumns(const uchar* from, uchar* to, int count, int height, int stride, int radius) {
  unsigned factor = (1u << 24) / (2 * radius + 1);
  std::vector<unsigned> sums(count);
  const std::vector<uchar> outside(count);
  auto row = [&](int y) {
    return y >= 0 && y < height ? from + static_cast<ptrdiff_t>(y) * stride : outside.data();
  };
  unsigned* sum = sums.data();
  for (int y = 0; y < std::min(radius, height); ++y) {
    const uchar* in = row(y);
    for (int i = 0; i < count; ++i) sum[i] += in[i];
  }
  for (int y = 0; y < height; ++y) {
    const uchar *in = row(y + radius), *out = row(y - radius - 1);
    uchar* line = to + static_cast<ptrdiff_t>(y) * stride;
    for (int i = 0; i < count; ++i) {
      // The difference may be negative; unsigned arithmetic wraps around and still leaves the
      // right sum.
      sum[i] += in[i] - out[i];
      line[i] = (sum[i] * factor + (1u << 23)) >> 24;
    }
  }
}

template <int Channels>
void blur(uchar* pixels, int width, int height, int stride, double blurX, double blurY,
          int passes) {
  // The blur is a width and the radius half of it: 6 gives radius 3 and a window of 7 pixels. A
  // radius of 0 or less skips that direction.
  int radiusX = effectPixels(blurX / 2), radiusY = effectPixels(blurY / 2);
  std::vector<uchar> copy(static_cast<size_t>(stride) * height);
  for (int pass = 0; pass < passes; ++pass) {
    if (radiusX > 0) {
      std::copy(pixels, pixels + copy.size(), copy.data());
      for (int y = 0; y < height; ++y) {
        ptrdiff_t line = static_cast<ptrdiff_t>(y) * stride;
        blurLine<Channels>(&copy[line], pixels + line, width, Channels, radiusX);
      }
    }
    if (radiusY > 0) {
      std::copy(pixels, pixels + copy.size(), copy.data());
      blurColumns(copy.data(), pixels, width * Channels, height, stride, radiusY);
    }
  }
}

/// Puts the image's shape, blurred and in one colour, under the image.
void glow(QImage& image, const Filter& filter, double scale) {
  int width = image.width(), height = image.height();
  int shiftX = effectPixels(filter.offsetX * scale), shiftY = effectPixels(filter.offsetY * scale);
  std::vector<uchar> shape(static_cast<size_t>(width) * height);
  for (int y = 0; y < height; ++y) {
    int from = y - shiftY;
    if (from < 0 || from >= height) continue;
    const auto* line = reinterpret_cast<const QRgb*>(image.constScanLine(from));
    // Keeps x - shiftX inside the line: at width 10, a shift of 3 fills 3 to 9 from 0 to 6, and -3
    // fills 0 to 6 from 3 to 9.
    for (int x = std::max(0, shiftX); x < std::min(width, width + shiftX); ++x) {
      shape[static_cast<size_t>(y) * width + x] = qAlpha(line[x - shiftX]);
    }
  }
  blur<1>(shape.data(), width, height, width, filter.blurX * scale, filter.blurY * scale,
          filter.passes);
  int red = filter.color >> 16 & 255, green = filter.color >> 8 & 255, blue = filter.color & 255;
  double alpha = std::clamp(filter.alpha, 0.0, 1.0);
  for (int y = 0; y < height; ++y) {
    auto* line = reinterpret_cast<QRgb*>(image.scanLine(y));
    for (int x = 0; x < width; ++x) {
      double light = shape[static_cast<size_t>(y) * width + x] * filter.strength;
      // Only what the pixel lets through is added: light 200 at alpha 0.5 under a pixel of alpha
      // 55 gives 200 * 0.5 * 200 / 255, so 78.
      int under = static_cast<int>(std::min(light, 255.0) * alpha * (255 - qAlpha(line[x])) / 255);
      if (under == 0) continue;
      // Adding whole pixels works because they are premultiplied: `under` is at most 255 minus the
      // pixel's alpha, so no channel carries into the next.
      line[x] += qRgba(red * under / 255, green * under / 255, blue * under / 255, under);
    }
  }
}

}  // namespace

int effectMargin(const std::vector<Filter>& filters, double scale) {
  double margin = 0;
  for (const Filter& filter : filters) {
    // Each pass spreads by half the blur. Blur 8 in 2 passes with offset 3 makes 11; at scale 1.5
    // that is 16.5, rounded up to 17, plus 1 spare pixel.
    margin += std::max(filter.blurX, filter.blurY) * filter.passes / 2 +
              std::max(std::abs(filter.offsetX), std::abs(filter.offsetY));
  }
  return margin > 0 ? effectPixels(std::ceil(margin * scale)) + 1 : 0;
}

double effectTime(const std::vector<Filter>& filters) {
  double time = 0;
  // Counts filters by kind alone, whatever their radius or passes: a blur and a glow make 65.
  for (const Filter& filter : filters) time += filter.kind == Filter::Kind::Blur ? 40 : 25;
  return time;
}

void applyFilters(QImage& image, const std::vector<Filter>& filters, double scale) {
  for (const Filter& filter : filters) {
    switch (filter.kind) {
      case Filter::Kind::Blur:
        blur<4>(image.bits(), image.width(), image.height(), static_cast<int>(image.bytesPerLine()),
                filter.blurX * scale, filter.blurY * scale, filter.passes);
        break;
      case Filter::Kind::Glow:
        glow(image, filter, scale);
        break;
      case Filter::Kind::Color:
        applyColors(image, filter.matrix);
        break;
    }
  }
}
