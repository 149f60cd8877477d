#pragma once

#include "platform/display/Container.h"
#include "task/FutureTask.h"

/// What the tasks have in common whose picture slides down into the screen, waits for a tap and
/// leaves at the bottom. Set the fields and add listeners before the start.
class SlidingTask : public FutureTask {
 public:
  Ref<Container> container;
  int offsetX = 0, offsetY = 0;  // from the middle of the screen

  Signal<> sigCompleteShow;  // it has come to rest, and taps count from now on
  Signal<> sigTapped;        // it begins to leave
  Signal<> sigEnd;           // it has gone, and the future has completed

  Future<> onErrorByExecutor(const Error& error) override;

 protected:
  explicit SlidingTask(Ref<Container> container) : container(std::move(container)) {}

  /// Puts both into the container. A given y is where it rests; a given x still takes the offset.
  void slideIn(const Ref<Node>& backdrop, const Ref<Node>& picture, std::optional<int> x = {},
               std::optional<int> y = {});
  /// Sees to it that `slideOut` is called, once. As it stands, by a tap on the stage.
  virtual void awaitTap();
  void slideOut();
  virtual void onGone() {}

 private:
  void finish();

  Ref<Node> backdrop_, picture_;
};
