/*
 * Shows one of two pictures and turns pointer events into taps. Its state is the two flags
 * isTouched and isDisabled, and each change of them ends in updateDisplay, which picks picture and
 * brightness from both. A click is passed on through sigTouch only if the button is enabled and
 * the finger has not scrolled the layout meanwhile.
 */
#include "scenes/message/ButtonInLumComponents.h"

#include "platform/display/Shape.h"
#include "zel/util/ColorTransformUtil.h"

void ButtonInLumComponents::setUp() {
  Container::setUp();
  setMouseChildren(false);
  refresh();
  sigPointerDown().add(this, [this] {
    travel_.begin();
    setTouched(true);
  });
  sigPointerMove().add(this, [this] { travel_.follow(); });
  sigPointerUp().add(this, [this] { setTouched(false); });
  sigPointerOut().add(this, [this] { setTouched(false); });
  sigClick().add(this, [this] {
    travel_.follow();
    if (!isDisabled && !travel_.hasScrolled()) sigTouch.dispatch(this);
  });
}

void ButtonInLumComponents::setEnabled(bool enabled) {
  isDisabled = !enabled;
  refresh();
}

void ButtonInLumComponents::setPadding(int paddingWidth, int paddingHeight) {
  paddingWidth_ = paddingWidth;
  paddingHeight_ = paddingHeight;
  refresh();
}

void ButtonInLumComponents::refresh() {
  removeAllChildren();
  // The picture has just been removed with the other children. With shown_ still set,
  // updateDisplay would take it for displayed and not add it again.
  shown_ = nullptr;
  updateDisplay();
  if (paddingWidth_ == 0 || paddingHeight_ == 0) return;
  // A picture 100 wide with a padding of 10 gets a rectangle from -10 that is 120 wide.
  addChild(make<Shape>())
      ->fill(0, 0)
      .rect(-paddingWidth_, -paddingHeight_, spriteNormal->width() + 2 * paddingWidth_,
            spriteNormal->height() + 2 * paddingHeight_);
}

const Ref<Node>& ButtonInLumComponents::picture() const {
  return isTouched && !isDisabled && spriteTouched ? spriteTouched : spriteNormal;
}

void ButtonInLumComponents::setTouched(bool touched) {
  isTouched = touched;
  updateDisplay();
}

void ButtonInLumComponents::updateDisplay() {
  if (shown_ != picture()) {
    if (shown_) shown_->removeFromParent();
    shown_ = addChildAt(picture(), 0);
  }
  // Disabled wins over pressed.
  double brightness = isDisabled ? 0.3 : isTouched && !spriteTouched ? 0.7 : 1;
  spriteNormal->setColors(ColorTransformUtil::createBrightnessTransform(brightness));
}
