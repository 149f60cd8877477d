#include "scenes/message/ButtonInLumComponents.h"

#include "platform/display/Shape.h"
#include "zel/util/ColorTransformUtil.h"

namespace {

/// A finger that scrolls the page takes the button along, and so ends on it too.
constexpr double LongestTapTravel = 16;

}  // namespace

void ButtonInLumComponents::setUp() {
  Container::setUp();
  setMouseChildren(false);
  refresh();
  sigPointerDown().add(this, [this] {
    pressedAt_ = toStage(pointer());
    setTouched(true);
  });
  sigPointerUp().add(this, [this] { setTouched(false); });
  sigPointerOut().add(this, [this] { setTouched(false); });
  sigClick().add(this, [this] {
    bool hasScrolled = std::abs(toStage(pointer()).y() - pressedAt_.y()) > LongestTapTravel;
    if (!isDisabled && !hasScrolled) sigTouch.dispatch(this);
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
  shown_ = nullptr;
  updateDisplay();
  if (paddingWidth_ == 0 || paddingHeight_ == 0) return;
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
  double brightness = isDisabled ? 0.3 : isTouched && !spriteTouched ? 0.7 : 1;
  spriteNormal->setColors(ColorTransformUtil::createBrightnessTransform(brightness));
}
