/*
 * Puts a dialog window on the stage and holds a touch guard for as long as it stays there; a modal
 * one also gets a pane behind its window.
 */
#include "zel/display/dialog/DialogBox.h"

#include "platform/stage/Stage.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/touch/ScreenTouchArea.h"
#include "zel/ui/touch/TouchGuard.h"

void DialogBox::setUp() {
  ActorSprite::setUp();
  addChild(window_);
  // A window that closes below a dialog may switch them off.
  setUpdateFunc([] { TouchGuard::insist(); });
}

void DialogBox::block() {
  blocker_ = TransparentTouchButton::createPane(0);
  blocker_->touchPriority = ScreenTouchArea::PRIORITY + 1;
  blocker_->alwaysTouch = true;
  // The pane's place is meant for the stage, so the box's own offset is taken off: with the box at
  // x 40, 0 becomes -40.
  blocker_->setPosition(blocker_->x() - x(), blocker_->y() - y());
  addChildAt(blocker_, 0);
}

void DialogBox::onAddedToStage() {
  ActorSprite::onAddedToStage();
  if (isModal_) Stage::get().breakOffTouch();
  TouchGuard::of(this).aboveOthers().enableMouseEvent(true);
  if (isModal_ && !blocker_) block();
  window_->open(0.2);
}

void DialogBox::onRemovedFromStage() {
  TouchGuard::of(this).release();
  ActorSprite::onRemovedFromStage();
}
