#include "platform/base/Memory.h"

#include <cstdlib>

#include "platform/time/Background.h"

#if defined(__GLIBC__) && !__has_feature(address_sanitizer)
#include <malloc.h>
#include <unistd.h>

void Memory::keepAtHand() {
  constexpr int Megabyte = 1 << 20;
  // No picture gets pages of its own, and the end of the heap isn't cut off after each.
  mallopt(M_MMAP_THRESHOLD, 32 * Megabyte);
  mallopt(M_TRIM_THRESHOLD, 128 * Megabyte);

  // What the first screens need anyway, in pieces so that the title has some already.
  constexpr size_t Pieces = 4, Piece = 10 * Megabyte;
  for (size_t i = 0; i < Pieces; ++i) {
    char* block = static_cast<char*>(std::malloc(Piece));
    if (!block) return;
    auto touch = [block] {
      volatile char* bytes = block;
      for (size_t at = 0, page = getpagesize(); at < Piece; at += page) bytes[at] = 0;
      return block;
    };
    Background::run(touch, [](char* touched) { std::free(touched); });
  }
}

void Memory::giveBack() {
  malloc_trim(0);
}
#else
void Memory::keepAtHand() {}
void Memory::giveBack() {}
#endif
