/*
 * Fills an image with another one seen through a matrix, mixing four neighbouring source pixels
 * for each pixel of the target. The matrix becomes whole-number steps along a source line, and
 * each target row is walked on its own from a newly mapped start. Where the processor has AVX2,
 * eight pixels are done at once, with the same results as one by one.
 */
#include "platform/display/Warp.h"

#include <algorithm>

#if defined(__x86_64__) && defined(__GNUC__)
#include <immintrin.h>
// Only functions marked so may use AVX2, so the rest still runs on processors without it. Helpers
// that use its instructions need the mark too.
#define WIDE_WARP __attribute__((target("avx2")))
#endif

namespace {

/// A line through the source. Places have 16 bits of fraction.
struct Walk {
  const QRgb* pixels;
  int stride;
  // The greatest places allowed, a hair before the last pixel, so that the neighbour to the right
  // or below still exists. A width of 4 gives 3 * 65536 - 1: pixel 2 with a share of 255, mixed
  // with pixel 3.
  int lastU, lastV;
  int u, v, stepU, stepV;
};

/// So many 256ths of the way from one pixel to the other.
inline QRgb mix(QRgb from, QRgb to, unsigned share) {
  // Two channels share one multiplication. Each sum is at most 255 * 256 = 65280, which fits its
  // 16 bits, so nothing spills into the other channel.
  unsigned low = (from & 0xFF00FF) * (256 - share) + (to & 0xFF00FF) * share;
  unsigned high = (from >> 8 & 0xFF00FF) * (256 - share) + (to >> 8 & 0xFF00FF) * share;
  return (low >> 8 & 0xFF00FF) | (high & 0xFF00FF00);
}

void warpLine(QRgb* target, int count, Walk walk) {
  for (int i = 0; i < count; ++i, walk.u += walk.stepU, walk.v += walk.stepV) {
    // Outside the source its border pixels go on. The walk itself isn't clamped, so a line that
    // begins outside enters at the right place.
    int u = std::clamp(walk.u, 0, walk.lastU), v = std::clamp(walk.v, 0, walk.lastV);
    const QRgb *upper = walk.pixels + (v >> 16) * walk.stride + (u >> 16),
               *lower = upper + walk.stride;
    // The place 0x18000 is one and a half: pixel 1, and a share of 128.
    target[i] = mix(mix(upper[0], lower[0], v >> 8 & 255), mix(upper[1], lower[1], v >> 8 & 255),
                    u >> 8 & 255);
  }
}

#ifdef WIDE_WARP
/// The same for eight pixels; each share stands in both halves of its 32 bits.
WIDE_WARP inline __m256i mix(__m256i from, __m256i to, __m256i share) {
  const __m256i lowBytes = _mm256_set1_epi16(255);
  __m256i rest = _mm256_sub_epi16(_mm256_set1_epi16(256), share);
  __m256i low = _mm256_add_epi16(_mm256_mullo_epi16(_mm256_and_si256(from, lowBytes), rest),
                                 _mm256_mullo_epi16(_mm256_and_si256(to, lowBytes), share));
  __m256i high = _mm256_add_epi16(_mm256_mullo_epi16(_mm256_srli_epi16(from, 8), rest),
                                  _mm256_mullo_epi16(_mm256_srli_epi16(to, 8), share));
  return _mm256_or_si256(_mm256_srli_epi16(low, 8), _mm256_andnot_si256(lowBytes, high));
}

WIDE_WARP inline __m256i sharesOf(__m256i places) {
  __m256i share = _mm256_and_si256(_mm256_srli_epi32(places, 8), _mm256_set1_epi32(255));
  return _mm256_or_si256(share, _mm256_slli_epi32(share, 16));
}

WIDE_WARP inline __m256i placesOf(int first, int step, int last) {
  __m256i steps =
      _mm256_mullo_epi32(_mm256_setr_epi32(0, 1, 2, 3, 4, 5, 6, 7), _mm256_set1_epi32(step));
  __m256i places = _mm256_add_epi32(_mm256_set1_epi32(first), steps);
  // No place is negative after this, so the unsigned shifts that follow are right.
  return _mm256_min_epi32(_mm256_max_epi32(places, _mm256_setzero_si256()),
                          _mm256_set1_epi32(last));
}

/// The pixels at eight places, and those to the right of them.
WIDE_WARP inline void fetchPairs(const QRgb* pixels, const int* at, __m256i& left, __m256i& right) {
  auto two = [&](int i) {
    return _mm_loadh_pi(_mm_castsi128_ps(_mm_loadu_si64(pixels + at[i])),
                        reinterpret_cast<const __m64*>(pixels + at[i + 1]));
  };
  // In pairs, `first` holds places 0, 1, 4, 5 and `second` 2, 3, 6, 7, because the shuffle works
  // within each half of 128 bits. Taking the even elements then gives the left pixels in order
  // from 0 to 7, and the odd ones the right pixels.
  __m256 first = _mm256_set_m128(two(4), two(0)), second = _mm256_set_m128(two(6), two(2));
  left = _mm256_castps_si256(_mm256_shuffle_ps(first, second, 0x88));
  right = _mm256_castps_si256(_mm256_shuffle_ps(first, second, 0xDD));
}

WIDE_WARP void warpLineWide(QRgb* target, int count, Walk walk) {
  // With fewer than eight, `count - 8` below would point before the target.
  if (count < 8) return warpLine(target, count, walk);
  for (int next = 0; next < count; next += 8) {
    // A count of 20 gives blocks at 0, 8 and 12. Pixels 12 to 15 come out the same twice, as
    // places are reckoned from `i`.
    int i = std::min(next, count - 8);  // the last eight may overlap those before
    __m256i u = placesOf(walk.u + i * walk.stepU, walk.stepU, walk.lastU),
            v = placesOf(walk.v + i * walk.stepV, walk.stepV, walk.lastV);
    alignas(32) int at[8];
    __m256i rows = _mm256_mullo_epi32(_mm256_srli_epi32(v, 16), _mm256_set1_epi32(walk.stride));
    _mm256_store_si256(reinterpret_cast<__m256i*>(at),
                       _mm256_add_epi32(rows, _mm256_srli_epi32(u, 16)));
    __m256i upperLeft, upperRight, lowerLeft, lowerRight, down = sharesOf(v);
    fetchPairs(walk.pixels, at, upperLeft, upperRight);
    fetchPairs(walk.pixels + walk.stride, at, lowerLeft, lowerRight);
    _mm256_storeu_si256(
        reinterpret_cast<__m256i*>(target + i),
        mix(mix(upperLeft, lowerLeft, down), mix(upperRight, lowerRight, down), sharesOf(u)));
  }
}

const auto bestWarpLine = __builtin_cpu_supports("avx2") ? warpLineWide : warpLine;
#else
const auto bestWarpLine = warpLine;
#endif

int toFixed(double number) {
  // The result must fit an `int`, so numbers have to stay below 32768 in size.
  return static_cast<int>(std::lround(number * 65536));
}

}  // namespace

// Both images need 32 bits for each pixel, and the source at least two pixels each way.
void warpImage(QImage& target, const QImage& source, const Matrix& toSource) {
  Walk walk{.pixels = reinterpret_cast<const QRgb*>(source.constBits()),
            .stride = static_cast<int>(source.bytesPerLine() / sizeof(QRgb)),
            .lastU = toFixed(source.width() - 1) - 1,
            .lastV = toFixed(source.height() - 1) - 1,
            .stepU = toFixed(toSource.a),
            .stepV = toFixed(toSource.b)};
  // Mapping each row anew keeps the rounding error of the steps from growing from row to row.
  for (int y = 0; y < target.height(); ++y) {
    // From the middle of a pixel to where the middles of the source's are whole numbers.
    QPointF first = toSource.map(QPointF(0.5, y + 0.5)) - QPointF(0.5, 0.5);
    // At twice the size `toSource.a` is 0.5: the first pixel falls on -0.25, which is clamped to
    // 0, and the next on 0.25.
    walk.u = toFixed(first.x());
    walk.v = toFixed(first.y());
    bestWarpLine(reinterpret_cast<QRgb*>(target.scanLine(y)), target.width(), walk);
  }
}
