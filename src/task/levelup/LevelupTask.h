#pragma once

#include "task/FutureTask.h"

class Container;
class Scene;

/// How every new level is celebrated: an effect above all screens, the fanfare after 0.4 seconds,
/// and after 1.8 seconds the end, or a window that tells what the level brings. It ends with its
/// scene too.
class LevelupTask : public FutureTask {
 public:
  ~LevelupTask() override;

  Future<> onErrorByExecutor(const Error& error) override;

 protected:
  /// The words tell the player of the level when it couldn't be shown.
  LevelupTask(Scene& scene, const char* plainWords);

  /// Shows the effect in `layer`, which stands at that x, and starts the clock.
  void celebrate(const Ref<Node>& effect, double x);
  virtual void afterEffect() { close(); }
  /// Takes the layer away and completes.
  void close();
  Future<> tellInWords();

  Scene& scene_;
  Ref<Container> layer_;

 private:
  const char* plainWords_;
};
