/*
 * Builds a button on pointer events instead of touch areas. Press, release and leaving change the
 * look at once, while the use itself is reported by `touchLater`, a moment after the release.
 * `hasSeenPress_` links the two: a release counts only if a press was seen since the button came
 * on the stage.
 */
#include "zel/ui/component/TmMouseTouchButton.h"

#include "platform/stage/Events.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "zel/core/Console.h"
#include "zel/ui/component/TouchSprite.h"
#include "zel/ui/touch/TouchLook.h"

namespace {
const bool knowsTmMouseTouchButton = Art::addClass<TmMouseTouchButton>("TmMouseTouchButton");
}

void TmMouseTouchButton::onArtRead(ArtNode& art, ArtBudget& budget) {
  // Borrowed for its default: art without a time line becomes a single frame.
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

// The end of the tap that has opened its window isn't meant for it.
void TmMouseTouchButton::onAddedToStage() {
  Clip::onAddedToStage();
  hasSeenPress_ = false;
  // Listens to the whole stage, so a finger that went down beside the button and is lifted on it
  // counts too.
  Stage::get().sigPointerDown().add(this, [this] { hasSeenPress_ = true; });
}

void TmMouseTouchButton::onRemovedFromStage() {
  // Without this, a button that comes back would listen twice.
  Stage::get().sigPointerDown().removeOwner(this);
  Clip::onRemovedFromStage();
}

void TmMouseTouchButton::setButtonEnabled(bool enabled) {
  if (enabled == buttonEnabled()) return;
  isDisabled_ = !enabled;
  updateDisplay();
}

void TmMouseTouchButton::onPointerDown() {
  Console::record("onDown " + toString());
  // A press on the button itself counts without waiting for the stage's signal.
  isTouched_ = hasSeenPress_ = true;
  updateDisplay();
}

void TmMouseTouchButton::onPointerUp() {
  Console::record("onUp " + toString());
  isTouched_ = false;
  updateDisplay();
  // The system's own controls get the event first.
  if (!isDisabled_ && hasSeenPress_) Clock::after(this, 0.03, &TmMouseTouchButton::touchLater);
}

void TmMouseTouchButton::touchLater() {
  // The button may have left the stage during the 0.03 seconds.
  if (isOnStage()) onTouched();
}

void TmMouseTouchButton::onPointerOut() {
  // Only the look is taken back. `hasSeenPress_` stays, so a finger that returns and is lifted
  // here still counts.
  isTouched_ = false;
  updateDisplay();
}

void TmMouseTouchButton::onClick(PointerEvent& event) {
  Console::record("onClick " + toString());
  // An enabled button keeps the click to itself; a disabled one lets it go on.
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
