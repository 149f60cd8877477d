/*
 * Swaps the picture of a touch button in place, and keeps the button disabled until the new
 * picture has loaded.
 */
#include "ui/stamp/StampButton.h"

#include "ui/image/LoaderWrapper.h"
#include "ui/stamp/StampHelper.h"

StampButton::StampButton(int stampId) : TouchButton(make<Container>()), stampId_(stampId) {}

StampButton::~StampButton() = default;

void StampButton::setUp() {
  TouchButton::setUp();
  replace(stampId_);
}

void StampButton::replace(int stampId) {
  stampId_ = stampId;
  setEnabled(false);
  removeTouchArea();
  auto holder = spriteNormal().as<Container>();
  // Listeners tied to the holder go first; otherwise the picture of an earlier stamp could still
  // enable the button.
  holder->dropCallbacks();
  holder->removeAllChildren();
  holder->addChild(StampHelper::createStampLoaderWrapper(stampId, 162, 140))
      ->sigComplete.add(holder.get(), [this] {
        setEnabledNoRefresh(true);
        if (visible()) refreshTouchArea(/*recreateInputRect=*/true);
      });
}
