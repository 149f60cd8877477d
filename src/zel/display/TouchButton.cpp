/*
 * Shows one of two pictures at the back of the button and lays an invisible rectangle over it to
 * widen what can be hit. On the stage the rectangle is made first, then the touch area is measured
 * and registered. Disabling and touching change only the look and whether onTouched is called;
 * updateDisplay picks the look from these two states.
 */
#include "zel/display/TouchButton.h"

#include "platform/display/Shape.h"
#include "zel/ui/touch/TouchLook.h"

void TouchButton::setUp() {
  Touchable::setUp();
  initDisplay();
}

void TouchButton::initDisplay() {
  if (normal_) addChildAt(normal_, 0);
}

void TouchButton::onAddedToStage() {
  Touchable::onAddedToStage();
  // Only the first time on the stage makes the rectangle here, and a padding of 0 in either
  // direction means none.
  if (!std::exchange(wasOnStage_, true) && paddingWidth_ != 0 && paddingHeight_ != 0) {
    createInputRect();
  }
  if (!area_ || !noRecrecateTouchAreaOnAdded) measureNewArea();
  if (visible() && !isDisabled_) addTouchArea();
}

void TouchButton::onVisibleChanged() {
  Touchable::onVisibleChanged();
  followVisibility();
}

void TouchButton::addTouchArea() {
  if (!isOnStage()) return;
  if (!area_) measureNewArea();
  area_->alwaysTouch = alwaysTouch;
  registerArea();
}

void TouchButton::refreshTouchArea(bool recreateInputRect) {
  if (paddingWidth_ != 0 && paddingHeight_ != 0) {
    // Without the flag an existing rectangle keeps its old size, since createInputRect does
    // nothing when there is one.
    if (recreateInputRect) {
      refreshInputRect();
    } else {
      createInputRect();
    }
  }
  Touchable::refreshTouchArea();
}

void TouchButton::createInputRect() {
  if (inputRect_ || !normal_) return;
  inputRect_ = addChild(make<Shape>());
  // A picture of 40 by 20 with padding 10 gets a rectangle of 60 by 40 from (-10, -10), before
  // offsets and additions.
  inputRect_->fill(0, 0).rect(-paddingWidth_ + touchOffsetX, -paddingHeight_ + touchOffsetY,
                              normal_->width() + 2 * paddingWidth_ + touchAddtionalWidth,
                              normal_->height() + 2 * paddingHeight_ + touchAddtionalHeight);
}

void TouchButton::removeInputRect() {
  // After refresh the rectangle may have no parent, as that takes out all children.
  if (shows(inputRect_)) removeChild(inputRect_);
  inputRect_ = nullptr;
}

void TouchButton::refreshInputRect() {
  removeInputRect();
  if (isOnStage()) createInputRect();
}

void TouchButton::setPadding(double width, double height) {
  removeInputRect();
  paddingWidth_ = width;
  paddingHeight_ = height;
  if (isOnStage()) createInputRect();
}

void TouchButton::setEnabled(bool enabled) {
  isDisabled_ = !enabled;
  refresh();
}

void TouchButton::refresh() {
  removeAllChildren();
  if (normal_) addChildAt(normal_, 0);
  updateDisplay();
}

void TouchButton::onUp(QPointF place) {
  Ref<TouchButton> self(this);  // a listener may take it away
  Touchable::onUp(place);
  if (!isDisabled_) onTouched();
}

double TouchButton::width() const {
  // Asks the picture first, so that the invisible rectangle doesn't count in layouts.
  return shows(normal_) ? normal_->width() : shows(touched_) ? touched_->width() : Node::width();
}
double TouchButton::height() const {
  return shows(normal_) ? normal_->height() : shows(touched_) ? touched_->height() : Node::height();
}

void TouchButton::updateDisplay() {
  // Disabled wins over touched, so a disabled button looks the same under a finger.
  if (isDisabled_) {
    displayDisable();
  } else if (isTouched()) {
    displayTouched();
  } else {
    displayUntouched();
  }
}

void TouchButton::takeShadeOff() {
  // The picture is remembered with its colours because normal_ may have been replaced since it was
  // darkened.
  Ref<Node> picture = std::exchange(shade_.picture, nullptr);
  // Colours that the owner has given it meanwhile are its own now.
  if (picture && picture->colors() == shade_.dark) picture->setColors(shade_.own);
}

void TouchButton::showNormal() {
  takeShadeOff();
  if (shows(touched_)) removeChild(touched_);
  if (normal_ && !shows(normal_)) addChildAt(normal_, 0);
}

void TouchButton::displayUntouched() {
  showNormal();
  if (normal_) TouchLook::showUntouched(*normal_, normal_->colors());
}

void TouchButton::displayTouched() {
  if (!touched_) {
    showNormal();
    if (normal_) TouchLook::showTouched(*normal_, touchedBrightness(), normal_->colors());
  } else if (shows(normal_)) {
    addChildAt(touched_, 0);
    removeChild(normal_);
  }
}

void TouchButton::displayDisable() {
  showNormal();
  if (!normal_) return;
  // Read after showNormal has taken the old shade off; otherwise disabling twice would keep the
  // dark colours as the picture's own.
  ColorMatrix own = normal_->colors();
  TouchLook::showDisabled(*normal_, disabledBrightness(), own);
  shade_ = {normal_, own, normal_->colors()};
}
