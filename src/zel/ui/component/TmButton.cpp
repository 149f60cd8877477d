/*
 * Turns a lifted finger into `onTouched` and picks one of three looks, where disabled wins over
 * touched.
 */
#include "zel/ui/component/TmButton.h"

#include "zel/ui/touch/TouchLook.h"

namespace {
const bool knowsTmButton = Art::addClass<TmButton>("TmButton");
}

void TmButton::setEnabled(bool enabled) {
  // Repeating the present state must not drop the area and measure it anew.
  if (enabled == isEnabled()) return;
  isDisabled = !enabled;
  removeTouchArea();
  updateDisplay();
  if (!enabled) return;
  area_ = nullptr;  // it may have moved meanwhile
  addTouchArea();
}

void TmButton::onUp(QPointF place) {
  Ref<TmButton> self(this);  // a listener may take it away
  TouchSprite::onUp(place);
  // Asked after the base has handled the release, so a button that was disabled in the course of
  // it reports nothing.
  if (!isDisabled) onTouched();
}

void TmButton::updateDisplay() {
  if (isDisabled) {
    displayDisable();
  } else if (isTouched()) {
    displayTouched();
  } else {
    displayUntouched();
  }
}

void TmButton::displayTouched() {
  TouchLook::showTouched(*this, 0.5);
}
void TmButton::displayUntouched() {
  TouchLook::showUntouched(*this);
}
void TmButton::displayDisable() {
  TouchLook::showDisabled(*this, disabledBrightness);
}
