#pragma once

#include "task/levelup/LevelupTask.h"

class Loader;

/// A new level of the party event: the event's own fanfare, and then what the level brings. It is
/// over when the player has closed that.
class EventLevelupTask : public LevelupTask {
 public:
  EventLevelupTask(Scene& scene, int level, double offsetX = 0)
      : LevelupTask(scene, "レベルがアップしました"), level_(level), offsetX_(offsetX) {}

 protected:
  void run(const Value& input) override;

 private:
  void playClip(const Ref<Loader>& clip);
  void afterEffect() override;

  int level_;
  double offsetX_;
};
