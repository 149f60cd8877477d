/*
 * Times TouchManager::areaAt against 500 overlapping areas, laid out as 20 rows of 25 whose owners
 * hang ten containers below the screen.
 */
#include "Measures.h"
#include "platform/display/Container.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

/// Finding what lies in front under a finger, among 500 things that overlap.
double hitTest() {
  auto screen = make<Container>();
  Ref<Container> row;
  std::vector<Ref<TouchArea>> areas;
  for (int i = 0; i < 500; ++i) {
    if (i % 25 == 0) {
      row = screen;
      for (int depth = 0; depth < 10; ++depth) row = row->addChild(make<Container>());
    }
    areas.push_back(make<TouchArea>(QRectF(i % 25 * 38, i / 25 * 32, 60, 50)));
    areas.back()->owner = row->addChild(make<Container>()).get();
    TouchManager::addArea(areas.back());
  }
  int found = 0;
  double time = medianMs([&] {
    for (int i = 0; i < 100; ++i) found += TouchManager::areaAt({i * 9.5, i * 6.3}) != nullptr;
  });
  for (const Ref<TouchArea>& area : areas) TouchManager::removeArea(area);
  // One timed call makes 100 lookups, so the median is divided by 100; -1 tells that no lookup hit
  // anything.
  return found > 0 ? time / 100 : -1;
}

}  // namespace

static AddMeasure hit("touch.hit", hitTest);
