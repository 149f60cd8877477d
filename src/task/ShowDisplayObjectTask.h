/*
 * Lays a rectangle behind a given node and leaves the movement, the tap and the clearing up to
 * `SlidingTask`.
 */
#pragma once

#include "platform/display/Shape.h"
#include "task/SlidingTask.h"
#include "zel/display/LayoutConst.h"
#include "zel/ui/touch/TouchGuard.h"

/// Shows something until the player taps anywhere. No button works meanwhile.
class ShowDisplayObjectTask : public SlidingTask {
 public:
  ShowDisplayObjectTask(Ref<Node> dispObj, Ref<Container> container, bool darkenBg = false)
      : SlidingTask(std::move(container)), dispObj(std::move(dispObj)), darken_(darkenBg) {}

  Ref<Node> dispObj;
  double darkAlpha = 0.5;
  double darkWidth = LayoutConst::SCREEN_WIDTH, darkHeight = LayoutConst::SCREEN_HEIGHT;

 protected:
  void run(const Value&) override {
    TouchGuard::of(this).enableTouchArea(false);
    auto dark = make<Shape>();
    // At the standard width the rectangle runs from -300 to `SCREEN_WIDTH` + 300. A width set by
    // the caller is kept exactly.
    double margin = darkWidth == LayoutConst::SCREEN_WIDTH ? 300 : 0;  // of wide screens
    dark->fill(0, darken_ ? darkAlpha : 0).rect(-margin, 0, darkWidth + 2 * margin, darkHeight);
    slideIn(dark, dispObj);
  }

 private:
  bool darken_;
};
