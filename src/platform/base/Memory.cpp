#include "platform/base/Memory.h"

#include <cstdlib>

#if defined(__GLIBC__) && !__has_feature(address_sanitizer)
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

void Memory::keepAtHand() {
  constexpr int Megabyte = 1 << 20;
  // No decoded picture or sound gets pages of its own, and the end of the heap isn't cut off after
  // each.
  mallopt(M_MMAP_THRESHOLD, 32 * Megabyte);
  mallopt(M_TRIM_THRESHOLD, 256 * Megabyte);
  mallopt(M_ARENA_MAX, 3);  // each of them keeps its own

  // The heap gets its whole stretch now, which costs nothing until it is used, so that the system
  // can be asked to fill it in large pages.
  constexpr size_t Piece = 24 * Megabyte;
  void* pieces[3];
  for (void*& piece : pieces) {
    if (posix_memalign(&piece, getpagesize(), Piece) != 0) piece = nullptr;
    if (piece) madvise(piece, Piece, MADV_HUGEPAGE);
  }
  for (void* piece : pieces) std::free(piece);
}
#else
void Memory::keepAtHand() {}
#endif
