#pragma once

#include "task/FutureTask.h"

class Scene;

/// The fanfare for one new valentine level.
class ValentineLevelupTask : public FutureTask {
 public:
  explicit ValentineLevelupTask(Scene& scene, double offsetX = 0)
      : scene_(scene), offsetX_(offsetX) {}

  Future<> onErrorByExecutor(const Error& error) override;
  void dropCallbacks() override;

 protected:
  void run(const Value& input) override;

 private:
  void takeAway();

  Scene& scene_;
  double offsetX_;
  Ref<Node> clip_;
};
