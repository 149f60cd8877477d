/*
 * Places the hand in its parent's coordinates, so it needs a parent first.
 */
#include "ui/guide/TutorialFingerLeft.h"

void TutorialFingerLeft::pointAt(const Node& button) {
  QRectF bounds = button.boundsIn(*parent());
  setPosition(bounds.right() - 20, bounds.center().y());
}
