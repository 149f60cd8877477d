/*
 * Adds the window above the screen in `setUp`, then lets `SlideIn` move it to y = 107; its `left`
 * future ends the task.
 */
#include "task/ShowGetGiftWindowTask.h"

#include "ui/window/SlideIn.h"
#include "zel/ui/touch/TouchManager.h"

void ShowGetGiftWindowTask::setUp() {
  FutureTask::setUp();
  win->setPosition(137, -430);
  container_->addChild(win);
}

void ShowGetGiftWindowTask::run(const Value&) {
  auto steps = SlideIn{.from = {win->x(), win->y()}, .restY = 107}.play(container_, win);
  steps.arrived.then(this, [] { TouchManager::enableStageTouchSignal = true; });
  follow(steps.left);
}
