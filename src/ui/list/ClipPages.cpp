/*
 * Turns a clip's frames by two arrows and keeps the arrows and the page text in step.
 */
#include "ui/list/ClipPages.h"

#include "platform/clip/Clip.h"
#include "ui/list/PagePosition.h"
#include "zel/ui/component/TmButton.h"

void ClipPages::setUp() {
  Object::setUp();
  parts_.left.sigTouch.add(this, [this] { show(parts_.pages.currentFrame() - 1); });
  parts_.right.sigTouch.add(this, [this] { show(parts_.pages.currentFrame() + 1); });
  show(1);
}

// Frames count from 1 and pages from 0, so frame 3 of 5 is page 2 and reads "3 / 5".
void ClipPages::show(int frame) {
  int last = parts_.pages.totalFrames();
  parts_.pages.gotoAndStop(frame);
  PagePosition{frame - 1, last}.show(parts_.left, parts_.right, parts_.pageText);
  // Never hidden again here, so it stays when the player turns back.
  if (frame == last) parts_.close.setVisible(true);
}
