#include "zel/display/dialog/DialogBox.h"

#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/touch/TouchGuard.h"

void DialogBox::setUp() {
  ActorSprite::setUp();
  addChild(window_);
  // A window that closes below a dialog may switch them off.
  setUpdateFunc([] { TouchGuard::insist(); });
}

void DialogBox::block() {
  blocker_ = TransparentTouchButton::createPane(0, TouchManager::BANNER_PRIORITY + 1);
  blocker_->alwaysTouch = true;
  blocker_->setPosition(blocker_->x() - x(), blocker_->y() - y());
  addChildAt(blocker_, 0);
}

void DialogBox::onAddedToStage() {
  ActorSprite::onAddedToStage();
  TouchGuard& guard = TouchGuard::of(this).aboveOthers().enableMouseEvent(true);
  // A button that is held right now must not act behind it.
  if (isModal_) guard.enableTouchArea(false).enableStageTouchSignal(false);
  if (isModal_ && !blocker_) block();
  window_->open(0.2);
}

void DialogBox::onRemovedFromStage() {
  TouchGuard::of(this).release();
  ActorSprite::onRemovedFromStage();
}
