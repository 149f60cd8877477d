#pragma once

#include "platform/base/Object.h"

class Scene;

/// Changes the three switches of the `TouchManager` and the director's `disableGlobalTab` in the
/// name of an owner, and gives back what was there when that owner is disposed of or dies. So a
/// screen that is replaced half-way through a purchase leaves no dead buttons behind:
///
///     TouchGuard::of(this).enableTouchArea(false).disableGlobalTab(true);
///     …
///     TouchGuard::of(this).release();   // the purchase is over
///
/// Guards may overlap and end in any order: the last one to set a switch has its way, and when all
/// have gone, the switch is as it was before the first. A scene that is only covered keeps what it
/// holds.
class TouchGuard : public Object {
 public:
  /// The owner's one guard. The owner keeps it.
  static TouchGuard& of(Object* owner);
  /// For a scene with a scrolling list or a text input: pointer events are on whenever it is in
  /// front. Call it once, in `initialize`.
  static void enableMouseEventWhileActive(Scene* scene);

  TouchGuard& enableTouchArea(bool enable) { return hold(TouchAreas, enable); }
  TouchGuard& enableStageTouchSignal(bool enable) { return hold(StageTaps, enable); }
  TouchGuard& enableMouseEvent(bool enable) { return hold(PointerEvents, enable); }
  TouchGuard& disableGlobalTab(bool disable) { return hold(TabLock, disable); }

  /// Gives back all that it holds. It may be used again.
  void release();

  /// For message boxes, before they set anything: what other guards set meanwhile counts from the
  /// moment when the last such box has gone.
  TouchGuard& aboveOthers();
  /// The same for what was switched without a guard. A box calls it in each frame.
  static void insist();

  void dropCallbacks() override;
  ~TouchGuard() override;

 private:
  enum Switch : std::uint8_t { TouchAreas, StageTaps, PointerEvents, TabLock };
  class Holds;

  TouchGuard& hold(Switch which, bool value);

  bool above_ = false;
};
