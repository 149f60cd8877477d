#include "Measures.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

/// Finding the area under a finger among 500.
double hitTest() {
  for (int i = 0; i < 500; ++i) {
    TouchManager::addArea(make<TouchArea>(QRectF(i % 25 * 38, i / 25 * 32, 60, 50), i % 7));
  }
  int found = 0;
  double time = medianMs([&] {
    for (int i = 0; i < 100; ++i) found += TouchManager::areaAt({i * 9.5, i * 6.3}) != nullptr;
  });
  TouchManager::removeAllArea();
  return found > 0 ? time / 100 : -1;
}

}  // namespace

static AddMeasure hit("touch.hit", hitTest);
