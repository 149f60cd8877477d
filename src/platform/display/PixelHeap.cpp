#include "platform/display/PixelHeap.h"

#include <sys/mman.h>

#include <algorithm>
#include <map>
#include <mutex>

#include "platform/time/Background.h"

namespace {

/// The sanitizer watches over the common heap only.
constexpr bool IsWatched = __has_feature(address_sanitizer);

/// One stretch of addresses, which is used from its beginning and costs only as far as that goes.
class PixelHeap {
 public:
  static PixelHeap& get() {
    static auto* heap = new PixelHeap;  // pictures may outlive everything else
    return *heap;
  }

  /// The smallest hole that is large enough, or null. Taking the first one leaves more crumbs.
  uchar* take(size_t bytes) {
    bytes = (bytes + Grain - 1) / Grain * Grain;
    std::lock_guard lock(mutex_);
    auto hole = std::ranges::min_element(
        holes_, {}, [&](const auto& one) { return one.second >= bytes ? one.second : 2 * Whole; });
    if (hole == holes_.end() || hole->second < bytes) return nullptr;
    auto [start, length] = *hole;
    holes_.erase(hole);
    if (length > bytes) holes_[start + bytes] = length - bytes;
    taken_[start] = bytes;
    return start;
  }

  void put(uchar* start) {
    std::lock_guard lock(mutex_);
    auto hole = holes_.insert(taken_.extract(start)).position;
    joinWithNext(hole);
    if (hole != holes_.begin()) joinWithNext(std::prev(hole));
  }

 private:
  using Stretches = std::map<uchar*, size_t>;
  static constexpr size_t Whole = size_t(1) << 29, Grain = 4096;

  PixelHeap() {
    void* all = mmap(nullptr, Whole, PROT_READ | PROT_WRITE,
                     MAP_PRIVATE | MAP_ANONYMOUS | MAP_NORESERVE, -1, 0);
    if (all == MAP_FAILED) return;
    madvise(all, Whole, MADV_HUGEPAGE);
    holes_[static_cast<uchar*>(all)] = Whole;
  }

  void joinWithNext(Stretches::iterator hole) {
    auto next = std::next(hole);
    if (next == holes_.end() || next->first != hole->first + hole->second) return;
    hole->second += next->second;
    holes_.erase(next);
  }

  std::mutex mutex_;
  Stretches holes_, taken_;
};

}  // namespace

void warmUpPixelHeap() {
  // What kept rasters and the baking of a room come to within the first minutes.
  constexpr size_t Usual = 32 << 20;
  uchar* start = IsWatched ? nullptr : PixelHeap::get().take(Usual);
  if (!start) return;
  // The pages keep what is written to them, so pictures may move in meanwhile.
  PixelHeap::get().put(start);
  Background::run([start] { return madvise(start, Usual, MADV_POPULATE_WRITE); }, [](int) {});
}

QImage newPicture(QSize size) {
  constexpr auto Format = QImage::Format_ARGB32_Premultiplied;
  constexpr size_t Large = 32 << 10;
  size_t bytes = size.isEmpty() ? 0 : sizeof(QRgb) * size.width() * size.height();
  uchar* pixels = bytes >= Large && !IsWatched ? PixelHeap::get().take(bytes) : nullptr;
  if (!pixels) return QImage(size, Format);
  auto put = [](void* start) { PixelHeap::get().put(static_cast<uchar*>(start)); };
  return QImage(pixels, size.width(), size.height(), Format, put, pixels);
}
