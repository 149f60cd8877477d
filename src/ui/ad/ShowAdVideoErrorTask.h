#pragma once

#include "task/SlidingTask.h"

class TransparentTouchButton;

/// Tells the player above all scenes that a video couldn't be played, and why. Any tap sends it
/// away, whatever the screen below has switched off, and nobody else hears of that tap.
class ShowAdVideoErrorTask : public SlidingTask {
 public:
  explicit ShowAdVideoErrorTask(QString cause);

 protected:
  void run(const Value&) override;
  void awaitTap() override;
  void onGone() override;
  bool outlivesScene() const override { return true; }

 private:
  QString cause_;
  Ref<TransparentTouchButton> pane_;
};
