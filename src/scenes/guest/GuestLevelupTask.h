#pragma once

#include "model/guest/Guest.h"
#include "task/FutureTask.h"

class Scene;

/// Announces a new rank of friendship over everything, for 1.8 seconds.
class GuestLevelupTask : public FutureTask {
 public:
  GuestLevelupTask(Scene& scene, Ref<Guest> guest, int level, double offsetX = 0);
  ~GuestLevelupTask() override;

  Future<> onErrorByExecutor(const Error& error) override;
  void dropCallbacks() override;

 protected:
  void run(const Value& input) override;

 private:
  void takeAway();

  Scene& scene_;
  Ref<Guest> guest_;
  int level_;
  double offsetX_;
  Ref<Node> notice_;
};
