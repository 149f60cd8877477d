/*
 * The check box swaps the button's normal picture between two nodes, so TouchButton draws and
 * darkens the mark like any other picture.
 */
#include "zel/display/Checkbox.h"

#include "platform/art/Art.h"

void Checkbox::setUp() {
  if (!on_) on_ = Art::make<Node>("zel.svg#ZelCheckBoxOn");
  if (!off_) off_ = Art::make<Node>("zel.svg#ZelCheckBoxOff");
  setSpriteNormal(isChecked_ ? on_ : off_);
  TouchButton::setUp();
}

void Checkbox::setChecked(bool checked) {
  isChecked_ = checked;
  showState();
}

void Checkbox::showState() {
  const Ref<Node>& picture = isChecked_ ? on_ : off_;
  if (spriteNormal() == picture) return;
  setSpriteNormal(picture);
  refresh();
}

void Checkbox::onTouched() {
  isChecked_ = !isChecked_;
  // Listeners hear first, so one that calls setChecked decides what is shown.
  sigChange.dispatch(isChecked_);
  showState();
  TouchButton::onTouched();
}
