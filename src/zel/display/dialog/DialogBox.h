#pragma once

#include "zel/core/ActorSprite.h"
#include "zel/display/dialog/DialogWindow.h"

class TransparentTouchButton;

/// A dialog window on the screen. A modal one keeps all touches from everything else. Its buttons
/// work with pointer events, which are on while it is open.
class DialogBox : public ActorSprite {
 public:
  DialogBox(Ref<DialogWindow> window, bool isModal)
      : window_(std::move(window)), isModal_(isModal) {}

  const Ref<DialogWindow>& dialogWin() const { return window_; }
  /// Off: whoever waits for the answer never hears of it.
  bool executeCallback = true;

 protected:
  void setUp() override;
  void onAddedToStage() override;
  void onRemovedFromStage() override;

 private:
  void block();

  Ref<DialogWindow> window_;
  bool isModal_;
  Ref<TransparentTouchButton> blocker_;
};
