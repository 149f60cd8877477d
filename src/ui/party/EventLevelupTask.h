#pragma once

#include "task/FutureTask.h"

class Loader;
class Scene;

/// A new level of the party event: the event's own fanfare, and then what the level brings. It is
/// over when the player has closed that.
class EventLevelupTask : public FutureTask {
 public:
  EventLevelupTask(Scene& scene, int level, double offsetX = 0)
      : scene_(scene), level_(level), offsetX_(offsetX) {}

  Future<> onErrorByExecutor(const Error& error) override;
  void dropCallbacks() override;

 protected:
  void run(const Value& input) override;

 private:
  void celebrate(const Ref<Loader>& clip);
  void showBonuses();
  void takeAway();

  Scene& scene_;
  int level_;
  double offsetX_;
  Ref<Node> clip_, window_;
  Ref<Object> observer_;  // of the clip
};
