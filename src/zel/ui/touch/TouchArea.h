#pragma once

#include <QRectF>

#include "platform/base/ClassInfo.h"
#include "platform/base/Signal.h"
#include "platform/time/Clock.h"

class Node;

/// A rectangle of the stage that takes touches. Its owner registers it with the touch manager while
/// it can be touched, and writes to `rect` when it moves.
class TouchArea : public Object {
 public:
  /// Fractions are cut.
  explicit TouchArea(const QRectF& rect, int priority = 0, bool alwaysTouch = false,
                     QString info = "")
      : rect(int(rect.x()), int(rect.y()), int(rect.width()), int(rect.height())),
        priority(priority),
        alwaysTouch(alwaysTouch),
        info(std::move(info)) {}

  QRectF rect;
  int priority;  // the highest one under the finger gets the touch
  /// Takes touches also while touch areas are switched off.
  bool alwaysTouch;
  /// What shows it. One that nothing shows lies in front of all others of its priority.
  WeakRef<Node> owner;
  /// Covers the screen: nothing behind it gets a touch, whatever its priority, and neither does the
  /// navigation bar.
  bool isPane = false;
  const double since = Clock::now();  // when it came
  QString info;                       // names the owner in error reports

  // Where the finger is, on the stage. Out comes instead of an up: the finger has gone too far, or
  // the touch was broken off.
  Signal<QPointF> sigDown, sigMove, sigUp;
  Signal<> sigOut;

  /// Runs at each registration and resizing, for areas that know by themselves where they lie.
  virtual void measure() {}
};
