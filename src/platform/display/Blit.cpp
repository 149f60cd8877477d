#include "platform/display/Blit.h"

#include <algorithm>

#if defined(__x86_64__) && defined(__GNUC__)
#include <immintrin.h>
#define WIDE
#endif

#include <QImage>

namespace {

/// All four channels times factor / 255.
inline QRgb scaled(QRgb pixel, unsigned factor) {
  unsigned low = (pixel & 0xFF00FF) * factor, high = (pixel >> 8 & 0xFF00FF) * factor;
  low = (low + (low >> 8 & 0xFF00FF) + 0x800080) >> 8 & 0xFF00FF;
  high = (high + (high >> 8 & 0xFF00FF) + 0x800080) & 0xFF00FF00;
  return low | high;
}

void blendScalar(QRgb* target, const QRgb* source, int count, unsigned opacity) {
  for (int i = 0; i < count; ++i) {
    QRgb pixel = opacity == 255 ? source[i] : scaled(source[i], opacity);
    target[i] = pixel + scaled(target[i], 255 - qAlpha(pixel));
  }
}

void fillScalar(QRgb* target, QRgb pixel, int count) {
  for (int i = 0; i < count; ++i) target[i] = pixel + scaled(target[i], 255 - qAlpha(pixel));
}

#ifdef WIDE
#define WIDE_CODE __attribute__((target("avx2")))

/// Sixteen channels in 16 bits each, times sixteen factors, divided by 255.
WIDE_CODE inline __m256i scaled(__m256i channels, __m256i factors) {
  __m256i product = _mm256_add_epi16(_mm256_mullo_epi16(channels, factors), _mm256_set1_epi16(128));
  return _mm256_srli_epi16(_mm256_add_epi16(product, _mm256_srli_epi16(product, 8)), 8);
}

/// Each pixel's alpha in the places of all its channels.
WIDE_CODE inline __m256i alphas(__m256i channels) {
  return _mm256_shufflehi_epi16(_mm256_shufflelo_epi16(channels, 0xFF), 0xFF);
}

WIDE_CODE void blendWide(QRgb* target, const QRgb* source, int count, unsigned opacity) {
  const __m256i zero = _mm256_setzero_si256(), full = _mm256_set1_epi16(255);
  const __m256i alphaBits = _mm256_set1_epi32(static_cast<int>(0xFF000000u));
  const __m256i fade = _mm256_set1_epi16(static_cast<short>(opacity));
  int i = 0;
  for (; i + 8 <= count; i += 8) {
    __m256i eight = _mm256_loadu_si256(reinterpret_cast<const __m256i*>(source + i));
    if (_mm256_testz_si256(eight, alphaBits)) continue;  // nothing to see
    auto* to = reinterpret_cast<__m256i*>(target + i);
    if (opacity == 255 && _mm256_testc_si256(eight, alphaBits)) {
      _mm256_storeu_si256(to, eight);  // nothing to see through
      continue;
    }
    __m256i low = _mm256_unpacklo_epi8(eight, zero), high = _mm256_unpackhi_epi8(eight, zero);
    if (opacity != 255) {
      low = scaled(low, fade);
      high = scaled(high, fade);
    }
    __m256i below = _mm256_loadu_si256(to);
    __m256i belowLow =
        scaled(_mm256_unpacklo_epi8(below, zero), _mm256_sub_epi16(full, alphas(low)));
    __m256i belowHigh =
        scaled(_mm256_unpackhi_epi8(below, zero), _mm256_sub_epi16(full, alphas(high)));
    _mm256_storeu_si256(to, _mm256_packus_epi16(_mm256_add_epi16(low, belowLow),
                                                _mm256_add_epi16(high, belowHigh)));
  }
  blendScalar(target + i, source + i, count - i, opacity);
}

WIDE_CODE void fillWide(QRgb* target, QRgb pixel, int count) {
  const __m256i zero = _mm256_setzero_si256();
  __m256i eight = _mm256_set1_epi32(static_cast<int>(pixel));
  __m256i rest = _mm256_set1_epi16(static_cast<short>(255 - qAlpha(pixel)));
  int i = 0;
  for (; i + 8 <= count; i += 8) {
    auto* to = reinterpret_cast<__m256i*>(target + i);
    __m256i below = _mm256_loadu_si256(to);
    __m256i low = scaled(_mm256_unpacklo_epi8(below, zero), rest);
    __m256i high = scaled(_mm256_unpackhi_epi8(below, zero), rest);
    _mm256_storeu_si256(to, _mm256_add_epi8(eight, _mm256_packus_epi16(low, high)));
  }
  fillScalar(target + i, pixel, count - i);
}
#endif

struct Blitters {
  void (*blend)(QRgb*, const QRgb*, int, unsigned) = blendScalar;
  void (*fill)(QRgb*, QRgb, int) = fillScalar;
  Blitters() {
#ifdef WIDE
    if (!__builtin_cpu_supports("avx2")) return;
    blend = blendWide;
    fill = fillWide;
#endif
  }
};
const Blitters blitters;

unsigned toByte(float opacity) {
  return opacity > 0 ? static_cast<unsigned>(std::min(opacity, 1.0f) * 255 + 0.5f) : 0;
}

}  // namespace

void blitImage(QImage& target, QPoint place, const QImage& image, const QRect& wanted,
               float opacity) {
  QPoint shift = place - wanted.topLeft();
  QRect part = wanted & image.rect() & target.rect().translated(-shift);
  place = part.topLeft() + shift;
  for (int y = 0; y < part.height(); ++y) {
    auto* to = reinterpret_cast<QRgb*>(target.scanLine(place.y() + y)) + place.x();
    auto* from = reinterpret_cast<const QRgb*>(image.constScanLine(part.y() + y)) + part.x();
    blitters.blend(to, from, part.width(), toByte(opacity));
  }
}

void blitColor(QImage& target, const QRect& wanted, unsigned rgb, float opacity) {
  QRect part = wanted & target.rect();
  QRgb pixel = scaled(rgb | 0xFF000000u, toByte(opacity));
  for (int y = part.top(); y <= part.bottom(); ++y) {
    auto* to = reinterpret_cast<QRgb*>(target.scanLine(y)) + part.x();
    if (qAlpha(pixel) == 255) {
      std::fill_n(to, part.width(), pixel);
    } else {
      blitters.fill(to, pixel, part.width());
    }
  }
}
