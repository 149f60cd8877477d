#pragma once

#include "task/FutureTask.h"

class Container;
class Scene;

/// Celebrates a new level of the atelier above its screen, and offers the list of what can be made
/// from now on. It is over when the player closes its window.
class AtelierLevelupTask : public FutureTask {
 public:
  AtelierLevelupTask(Scene& scene, int level, int offsetX = 0);
  ~AtelierLevelupTask() override;

  Future<> onErrorByExecutor(const Error& error) override;
  void dropCallbacks() override;

 private:
  void run(const Value& input) override;
  void showWindow();
  void showItems();
  void close();

  Scene& scene_;
  int level_, offsetX_;
  Ref<Container> shown_;  // the effect and the window
};
