/*
 * Puts a goal display into something that can be tapped, and signals once when the watched time is
 * over.
 */
#include "ui/guide/NextGoalPanelButton.h"

#include "ui/guide/NextGoalPanelDisplay.h"

void NextGoalPanelButton::setUp() {
  TouchActorSprite::setUp();
  auto display = make<NextGoalPanelDisplay>();
  display->show(*cert);
  display_ = addChild(display);
}

void NextGoalPanelButton::watch(double seconds) {
  setUpdateFunc([this, seconds] {
    if (updateTime() < seconds) return;
    // Cleared before the signal, so that a listener may call watch() again without losing the new
    // function.
    clearUpdateFunc();
    sigPassedTime.dispatch();
  });
}

void NextGoalPanelButton::dispose() {
  display_->dispose();
  TouchActorSprite::dispose();
}
