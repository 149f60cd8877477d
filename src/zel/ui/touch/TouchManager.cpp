#include "zel/ui/touch/TouchManager.h"

#include <algorithm>

namespace {

using Areas = std::vector<Ref<TouchArea>>;

struct State {
  Areas normal, always;
  QPointF offset;
  QString lastTouchInfo;
};

State& state() {
  static auto* state = new State;
  return *state;
}

void removeFirst(Areas& areas, const Ref<TouchArea>& area) {
  auto at = std::find(areas.begin(), areas.end(), area);
  if (at != areas.end()) areas.erase(at);
}

bool contains(const Areas& areas, const Ref<TouchArea>& area) {
  return std::find(areas.begin(), areas.end(), area) != areas.end();
}

}  // namespace

void TouchManager::addArea(const Ref<TouchArea>& area) {
  (area->alwaysTouch ? state().always : state().normal).push_back(area);
}

void TouchManager::removeArea(const Ref<TouchArea>& area) {
  removeFirst(state().normal, area);
  removeFirst(state().always, area);
}

bool TouchManager::hasArea(const Ref<TouchArea>& area) {
  return contains(state().normal, area) || contains(state().always, area);
}

void TouchManager::removeAllArea() {
  std::erase_if(state().normal, [](auto& area) { return area->priority != BANNER_PRIORITY; });
}

void TouchManager::setOffset(double x, double y) {
  QPointF by = QPointF(x, y) - state().offset;
  state().offset = {x, y};
  Areas moved;
  for (const Ref<TouchArea>& area : state().normal) {
    if (contains(moved, area)) continue;  // listed twice, but one rectangle
    area->rect.translate(by);
    moved.push_back(area);
  }
}

const QString& TouchManager::lastTouchInfo() {
  return state().lastTouchInfo;
}
