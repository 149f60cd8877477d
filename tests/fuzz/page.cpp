// The page view, with layout and drawing.

#include "WildNumbers.h"
#include "platform/driver/Driver.h"
#include "support/Outside.h"

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size) {
  static auto* driver = new Driver;
  (void)driver;
  outside::showPage(QByteArray(bytes, static_cast<qsizetype>(size)));
  return 0;
}
