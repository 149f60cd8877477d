#include "zel/ui/touch/TouchGuard.h"

#include <algorithm>
#include <array>

#include "zel/core/Director.h"
#include "zel/ui/touch/TouchManager.h"

/// The guards that hold one switch, the one that has its way last.
class TouchGuard::Holds {
 public:
  /// In the order of `Switch`. Never given back: guards may outlive `main`.
  static std::array<Holds, 4>& all() {
    static auto* switches = new std::array<Holds, 4>{{
        {&TouchManager::enableTouchArea, &TouchManager::setEnableTouchArea},
        {[] { return TouchManager::enableStageTouchSignal; },
         [](bool enable) { TouchManager::enableStageTouchSignal = enable; }},
        {&TouchManager::enableMouseEvent, &TouchManager::setEnableMouseEvent},
        {&Director::disableGlobalTab, &Director::setDisableGlobalTab},
    }};
    return *switches;
  }

  Holds(bool (*read)(), void (*write)(bool)) : read_(read), write_(write) {}

  void add(const TouchGuard* guard, bool value) {
    remove(guard);
    insist();
    auto at = guard->above_ ? holds_.end() : firstAbove();
    bool before = setBelow(at, value);
    holds_.insert(at, {guard, value, before});
  }

  void remove(const TouchGuard* guard) {
    auto at = std::ranges::find(holds_, guard, &Hold::guard);
    if (at == holds_.end()) return;
    insist();
    bool before = at->before;
    setBelow(holds_.erase(at), before);
  }

  void insist() {
    auto box = firstAbove();
    if (box == holds_.end() || read_() == holds_.back().value) return;
    box->before = read_();
    write_(holds_.back().value);
  }

 private:
  struct Hold {
    const TouchGuard* guard;
    bool value;
    bool before;  // what it gives back
  };
  using At = std::vector<Hold>::iterator;

  At firstAbove() {
    return std::ranges::find_if(holds_, [](const Hold& hold) { return hold.guard->above_; });
  }
  /// Sets what lies under that hold, or after the last the switch itself. Tells what was there.
  bool setBelow(At at, bool value) {
    if (at != holds_.end()) return std::exchange(at->before, value);
    bool before = read_();
    if (before != value) write_(value);
    return before;
  }

  bool (*read_)();
  void (*write_)(bool);
  std::vector<Hold> holds_;
};

TouchGuard& TouchGuard::of(Object* owner) {
  Ref<TouchGuard> guard = owner->kept<TouchGuard>();
  return *(guard ? guard : owner->keep(make<TouchGuard>()));
}

void TouchGuard::enableMouseEventWhileActive(Scene* scene) {
  // In a name of its own, so that the scene's guard stays free for other things.
  Object* owner = scene->keep(make<Object>()).get();
  scene->sigSceneActive.add(owner, [owner] { of(owner).enableMouseEvent(true); });
  scene->sigSceneDeactive.add(owner, [owner] { of(owner).release(); });
}

TouchGuard& TouchGuard::hold(Switch which, bool value) {
  Holds::all()[which].add(this, value);
  return *this;
}

void TouchGuard::release() {
  for (Holds& holds : Holds::all()) holds.remove(this);
}

TouchGuard& TouchGuard::aboveOthers() {
  above_ = true;
  return *this;
}

void TouchGuard::insist() {
  for (Holds& holds : Holds::all()) holds.insist();
}

void TouchGuard::dropCallbacks() {
  release();
  Object::dropCallbacks();
}

TouchGuard::~TouchGuard() {
  release();
}
