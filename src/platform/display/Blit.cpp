/*
 * Draws images and plain colours onto a 32-bit image whose colours are already multiplied by their
 * alpha. blitImage and blitColor clip to what can be drawn, then go row by row through a blend or
 * fill function. That function is chosen once at program start: eight pixels at a time where the
 * processor has AVX2, one at a time elsewhere.
 */
#include "platform/display/Blit.h"

#include <algorithm>

#if defined(__x86_64__) && defined(__GNUC__)
#include <immintrin.h>
#define WIDE
#endif

#include <QImage>

namespace {

void blendScalar(QRgb* target, const QRgb* source, int count, unsigned opacity) {
  for (int i = 0; i < count; ++i) {
    QRgb pixel = opacity == 255 ? source[i] : scaledPixel(source[i], opacity);
    // The colours already carry their alpha, so the source is added whole and the target keeps the
    // share 255 - alpha.
    target[i] = pixel + scaledPixel(target[i], 255 - qAlpha(pixel));
  }
}

void fillScalar(QRgb* target, QRgb pixel, int count) {
  for (int i = 0; i < count; ++i) target[i] = pixel + scaledPixel(target[i], 255 - qAlpha(pixel));
}

#ifdef WIDE
#define WIDE_CODE __attribute__((target("avx2")))

/// Eight pixels times their factors / 255; each factor stands in both halves of its 32 bits.
WIDE_CODE inline __m256i scaled(__m256i pixels, __m256i factors) {
  // Divides by 255 with rounding: 200 * 128 = 25600, plus 128 is 25728, times 257 and shifted
  // right by 16 gives 100. The largest sum, 255 * 255 + 128 = 65153, still fits into 16 bits.
  const __m256i half = _mm256_set1_epi16(128), by255 = _mm256_set1_epi16(257);
  // Products need 16 bits, so the even and the odd bytes of the pixels are multiplied apart and
  // joined again below.
  __m256i low = _mm256_mullo_epi16(_mm256_and_si256(pixels, _mm256_set1_epi16(255)), factors);
  __m256i high = _mm256_mullo_epi16(_mm256_srli_epi16(pixels, 8), factors);
  low = _mm256_mulhi_epu16(_mm256_add_epi16(low, half), by255);
  high = _mm256_mulhi_epu16(_mm256_add_epi16(high, half), by255);
  return _mm256_or_si256(low, _mm256_slli_epi16(high, 8));
}

/// Eight pixels over eight others.
WIDE_CODE inline __m256i over(__m256i above, __m256i below) {
  // Copies the alpha of each pixel, its byte 3, into both 16-bit halves; -1 writes a zero. The xor
  // then makes 255 - alpha of it, the form that scaled() wants.
  const __m256i toAlphas = _mm256_broadcastsi128_si256(
      _mm_setr_epi8(3, -1, 3, -1, 7, -1, 7, -1, 11, -1, 11, -1, 15, -1, 15, -1));
  __m256i rest = _mm256_xor_si256(_mm256_shuffle_epi8(above, toAlphas), _mm256_set1_epi16(255));
  // The addition saturates, so a channel that is too large stops at 255 and doesn't spill into the
  // next.
  return _mm256_adds_epu8(above, scaled(below, rest));
}

/// Without looking at what the pixels are: at the edges of small parts, guessing wrong whether
/// they could be skipped costs more than blending them.
WIDE_CODE void blendWide(QRgb* target, const QRgb* source, int count, unsigned opacity) {
  const __m256i fade = _mm256_set1_epi16(static_cast<short>(opacity));
  int i = 0;
  for (; i + 8 <= count; i += 8) {
    __m256i eight = _mm256_loadu_si256(reinterpret_cast<const __m256i*>(source + i));
    auto* to = reinterpret_cast<__m256i*>(target + i);
    if (opacity != 255) eight = scaled(eight, fade);
    _mm256_storeu_si256(to, over(eight, _mm256_loadu_si256(to)));
  }
  if (i == count) return;
  // Marks the pixels left over: with 11 in the row, 3 remain and lanes 0 to 2 are on. The masked
  // load and store leave memory past the row's end alone.
  __m256i used =
      _mm256_cmpgt_epi32(_mm256_set1_epi32(count - i), _mm256_setr_epi32(0, 1, 2, 3, 4, 5, 6, 7));
  auto* to = reinterpret_cast<int*>(target + i);
  __m256i few = _mm256_maskload_epi32(reinterpret_cast<const int*>(source + i), used);
  // Scaling by 255 changes nothing, so full opacity needs no case of its own here.
  _mm256_maskstore_epi32(to, used, over(scaled(few, fade), _mm256_maskload_epi32(to, used)));
}

WIDE_CODE void fillWide(QRgb* target, QRgb pixel, int count) {
  const __m256i eight = _mm256_set1_epi32(static_cast<int>(pixel));
  int i = 0;
  for (; i + 8 <= count; i += 8) {
    auto* to = reinterpret_cast<__m256i*>(target + i);
    _mm256_storeu_si256(to, over(eight, _mm256_loadu_si256(to)));
  }
  fillScalar(target + i, pixel, count - i);
}
#endif

struct Blitters {
  void (*blend)(QRgb*, const QRgb*, int, unsigned) = blendScalar;
  void (*fill)(QRgb*, QRgb, int) = fillScalar;
  Blitters() {
#ifdef WIDE
    // The wide functions hold AVX2 instructions and would crash on a processor without them, so
    // the scalar ones stay unless it is found.
    if (!__builtin_cpu_supports("avx2")) return;
    blend = blendWide;
    fill = fillWide;
#endif
  }
};
const Blitters blitters;

unsigned toByte(float opacity) {
  // Rounds to the nearest step, 0.5 becoming 128. Values above 1 count as 1; negative ones and NaN
  // give 0.
  return opacity > 0 ? static_cast<unsigned>(std::min(opacity, 1.0f) * 255 + 0.5f) : 0;
}

}  // namespace

void blitImage(QImage& target, QPoint place, const QImage& image, const QRect& wanted,
               float opacity, bool isOpaque) {
  // `shift` leads from image to target coordinates. With `wanted` starting at x 10, 20 wide, and
  // `place` at x -3, it is -13: columns 13 to 29 remain and land at x 0.
  QPoint shift = place - wanted.topLeft();
  QRect part = wanted & image.rect() & target.rect().translated(-shift);
  place = part.topLeft() + shift;
  if (part.isEmpty()) return;
  uchar* to = target.scanLine(place.y()) + place.x() * sizeof(QRgb);
  const uchar* from = image.constScanLine(part.y()) + part.x() * sizeof(QRgb);
  qsizetype toStride = target.bytesPerLine(), fromStride = image.bytesPerLine();
  unsigned factor = toByte(opacity);
  for (int y = 0; y < part.height(); ++y, to += toStride, from += fromStride) {
    if (isOpaque) {
      // Copies without regard to `opacity`, so `isOpaque` is right only for opaque pixels at full
      // opacity.
      std::copy_n(from, part.width() * sizeof(QRgb), to);
    } else {
      blitters.blend(reinterpret_cast<QRgb*>(to), reinterpret_cast<const QRgb*>(from), part.width(),
                     factor);
    }
  }
}

void blitColor(QImage& target, const QRect& wanted, unsigned rgb, float opacity) {
  QRect part = wanted & target.rect();
  // The alpha given in `rgb` is overruled; `opacity` alone sets it, and the colour is scaled along
  // with it.
  QRgb pixel = scaledPixel(rgb | 0xFF000000u, toByte(opacity));
  for (int y = part.top(); y <= part.bottom(); ++y) {
    auto* to = reinterpret_cast<QRgb*>(target.scanLine(y)) + part.x();
    if (qAlpha(pixel) == 255) {
      std::fill_n(to, part.width(), pixel);
    } else {
      blitters.fill(to, pixel, part.width());
    }
  }
}
