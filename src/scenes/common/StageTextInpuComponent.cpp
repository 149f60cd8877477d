/*
 * Puts the typing panel over a pane, passes its text on through `sigComplete` and then removes
 * itself.
 */
#include "scenes/common/StageTextInpuComponent.h"

#include "zel/display/TransparentTouchButton.h"

void StageTextInpuComponent::setUp() {
  MSprite::setUp();
  addChild(TransparentTouchButton::createPane(0));
  panel_ = addChild(make<StageTextInputPanel>(options_, /*warnsAlways=*/true));
  panel_->sigFinish.add(this, [this](const QString& text) {
    // Keeps this alive when a listener or the removal lets go of the last reference.
    Ref self(this);
    sigComplete.dispatch(text);
    removeFromParent();
  });
}

void StageTextInpuComponent::onAddedToStage() {
  MSprite::onAddedToStage();
  panel_->activate();
}

void StageTextInpuComponent::onRemovedFromStage() {
  // The panel must stop listening before its input is disposed of.
  panel_->deactivate();
  panel_->dispose();
  MSprite::onRemovedFromStage();
}
