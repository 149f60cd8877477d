#include "zel/ui/component/TmMouseTouchButton.h"

#include "platform/stage/Events.h"
#include "platform/time/Clock.h"
#include "zel/core/Console.h"
#include "zel/ui/component/TouchSprite.h"
#include "zel/ui/touch/TouchLook.h"

namespace {
const bool knowsTmMouseTouchButton = Art::addClass<TmMouseTouchButton>("TmMouseTouchButton");
}

void TmMouseTouchButton::onArtRead(ArtNode& art, ArtBudget& budget) {
  TouchSprite::onArtRead(art, budget);
}

void TmMouseTouchButton::setUp() {
  Clip::setUp();
  setMouseChildren(false);
  sigPointerDown().add(this, &TmMouseTouchButton::onPointerDown);
  sigPointerUp().add(this, &TmMouseTouchButton::onPointerUp);
  sigPointerOut().add(this, &TmMouseTouchButton::onPointerOut);
  sigClick().add(this, &TmMouseTouchButton::onClick);
}

void TmMouseTouchButton::setButtonEnabled(bool enabled) {
  if (enabled == buttonEnabled()) return;
  isDisabled_ = !enabled;
  updateDisplay();
}

void TmMouseTouchButton::onPointerDown() {
  Console::record("onDown " + toString());
  isTouched_ = true;
  updateDisplay();
}

void TmMouseTouchButton::onPointerUp() {
  Console::record("onUp " + toString());
  isTouched_ = false;
  updateDisplay();
  // The system's own controls get the event first.
  if (!isDisabled_) Clock::after(this, 0.03, &TmMouseTouchButton::touchLater);
}

void TmMouseTouchButton::touchLater() {
  if (isOnStage()) onTouched();
}

void TmMouseTouchButton::onPointerOut() {
  isTouched_ = false;
  updateDisplay();
}

void TmMouseTouchButton::onClick(PointerEvent& event) {
  Console::record("onClick " + toString());
  if (!isDisabled_) event.stop();
}

void TmMouseTouchButton::updateDisplay() {
  if (isDisabled_) {
    displayDisable();
  } else if (isTouched_) {
    displayTouched();
  } else {
    displayUntouched();
  }
}

void TmMouseTouchButton::displayTouched() {
  TouchLook::showTouched(*this, 0.5);
}
void TmMouseTouchButton::displayUntouched() {
  TouchLook::showUntouched(*this);
}
void TmMouseTouchButton::displayDisable() {
  TouchLook::showDisabled(*this, 0.4);
}
