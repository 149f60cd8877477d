#include "zel/display/dialog/DialogBox.h"

#include "zel/display/TransparentTouchButton.h"

namespace {

int openBoxes = 0;
bool pointerEventsBefore = false;

}  // namespace

void DialogBox::setUp() {
  ActorSprite::setUp();
  addChild(window_);
  // A window that closes below a dialog may switch them off.
  setUpdateFunc([] { keepPointerEvents(); });
}

void DialogBox::keepPointerEvents() {
  if (TouchManager::enableMouseEvent()) return;
  pointerEventsBefore = false;
  TouchManager::setEnableMouseEvent(true);
}

void DialogBox::block() {
  blocker_ = make<TransparentTouchButton>(
      960, 640,
      TransparentTouchButton::Options{.autoRemove = false,
                                      .touchPriority = TouchManager::BANNER_PRIORITY + 1,
                                      .fillOutScreen = true});
  blocker_->alwaysTouch = true;
  blocker_->setPosition(blocker_->x() - x(), blocker_->y() - y());
  addChildAt(blocker_, 0);
}

void DialogBox::onAddedToStage() {
  ActorSprite::onAddedToStage();
  if (openBoxes++ == 0) pointerEventsBefore = TouchManager::enableMouseEvent();
  TouchManager::setEnableMouseEvent(true);
  if (isModal_ && !blocker_) block();
  window_->open(0.2);
}

void DialogBox::onRemovedFromStage() {
  if (--openBoxes == 0) TouchManager::setEnableMouseEvent(pointerEventsBefore);
  ActorSprite::onRemovedFromStage();
}
