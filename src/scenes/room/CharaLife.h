#pragma once

#include <deque>

#include "scenes/room/Chara.h"

/// What the creature does while no script tells it what to do: it looks about, strolls, greets, and
/// falls asleep when it is left alone. It comes when it is called and loves to be stroked. Add it
/// to the scene's actors.
class CharaLife : public InvisibleActor {
 public:
  explicit CharaLife(Ref<Chara> chara) : chara_(std::move(chara)) {}

  /// Somebody points at a place on the floor, in room units.
  void call(QPointF place);
  /// Somebody touches it for a moment.
  void poke();
  /// A hand lies on it, at a place of its own space, and moves until `endStroke`.
  void stroke(QPointF hand);
  void endStroke();

  bool isAsleep() const { return asleep_; }

 protected:
  void setUp() override;

 private:
  struct Step {
    QString action;
    double seconds = 0;  // for those that go round; afterwards for the others
    int emotion = -1;
    double emotionY = 0;
  };

  void play(std::deque<Step> steps);
  void nextStep();
  void stepOn();
  void rest();
  void idle(double delta);
  void doSomething();
  void fallAsleep();
  void wakeUp(std::function<void()> then);
  void notice();
  void go();
  void walk();
  void arrive();

  Ref<Chara> chara_;
  Ref<Clip> hand_;
  std::deque<Step> steps_;  // the first one is being played
  std::function<void()> then_;
  QPointF goal_;
  bool called_ = false;  // it doesn't just stroll
  bool asleep_ = false;
  double alone_ = 0;
  double pause_ = 0;
  int last_ = -1;
};
