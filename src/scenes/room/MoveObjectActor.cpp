/*
 * Moves a character from where it stands by interpolating over time, one step per update. A new
 * start replaces a move in progress without a signal.
 */
#include "scenes/room/MoveObjectActor.h"

void MoveObjectActor::startMovePoint(Ref<Chara> chara, double x, double y, double seconds) {
  target = std::move(chara);
  startX_ = target->x();
  startY_ = target->y();
  distanceX_ = x - startX_;
  distanceY_ = y - startY_;
  elapsed_ = 0;
  time_ = seconds;
  repeat_ = 0;
  setUpdateFunc(&MoveObjectActor::move);
}

void MoveObjectActor::startMoveTime(Ref<Chara> chara, double x, double y, double seconds,
                                    int repeat) {
  startMovePoint(chara, chara->x() + x, chara->y() + y, seconds);
  // Set afterwards, because `startMovePoint` resets it to 0. A repeat of 2 makes three moves and
  // three signals.
  repeat_ = repeat;
}

void MoveObjectActor::stopMove() {
  time_ = 0;
  clearUpdateFunc();
}

void MoveObjectActor::move(double delta) {
  if (time_ <= 0) return;
  elapsed_ += delta;
  if (elapsed_ < time_) {
    // From x 100 with a distance of 50 in 2 seconds, x is 112.5 after half a second.
    double share = elapsed_ / time_;
    // An axis without a distance may be moved by someone else meanwhile.
    if (distanceX_ != 0) target->setX(startX_ + distanceX_ * share);
    if (distanceY_ != 0) target->setY(startY_ + distanceY_ * share);
    return;
  }
  // Lands exactly on the target, from which a repeat then takes its new start.
  target->setPosition(startX_ + distanceX_, startY_ + distanceY_);
  if (repeat_ > 0) {
    startMoveTime(target, distanceX_, distanceY_, time_, repeat_ - 1);
  } else {
    stopMove();
  }
  // Comes last, so that a listener may stop the repeat or start another move without being
  // overruled here.
  sigCompleteMove.dispatch();
}
