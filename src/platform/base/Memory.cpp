#include "platform/base/Memory.h"

#include <cstdlib>

#ifdef __GLIBC__
#include <malloc.h>
#endif

void Memory::giveBack() {
#ifdef __GLIBC__
  malloc_trim(0);
#endif
}
