#pragma once

#include "scenes/room/Chara.h"

/// Moves a character in a straight line, whatever it is doing: how talk scripts let somebody slide,
/// hop or be carried. Add it to the director.
class MoveObjectActor : public InvisibleActor {
 public:
  Ref<Chara> target;
  Signal<> sigCompleteMove;  // for each of the moves

  /// A time of 0 or less does nothing, and never ends.
  void startMovePoint(Ref<Chara> chara, double x, double y, double seconds);
  /// By that much, and then so many times again.
  void startMoveTime(Ref<Chara> chara, double x, double y, double seconds, int repeat = 0);
  void stopMove();

 private:
  void move(double delta);

  double startX_ = 0, startY_ = 0, distanceX_ = 0, distanceY_ = 0;
  double elapsed_ = 0, time_ = 0;
  int repeat_ = 0;
};
