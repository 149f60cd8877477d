#pragma once

#include "task/FutureTask.h"

class Container;
class Loader;
class MovieClipObserver;

/// Congratulates the player on having cleared the event that he looks at: with its picture, for
/// 10 s at most, or in words when that can't be had. Nothing in the container takes touches
/// meanwhile.
class ShowClearImageTask : public FutureTask {
 public:
  explicit ShowClearImageTask(Container* container);
  ~ShowClearImageTask() override;

  void dropCallbacks() override;

 protected:
  void run(const Value&) override;

 private:
  void play(const Ref<Loader>& picture);
  void goOn();
  void clear();

  Container* container_;
  Ref<Node> blocker_;
  Ref<Loader> picture_;
  Ref<MovieClipObserver> observer_;
};
