#pragma once

#include "helper/player/BeginnerChallengeHelper.h"
#include "zel/display/TransparentTouchButton.h"

/// The sheet of the nine challenges for beginners.
// To come: so far an empty pane, which a touch closes.
class BeginnerBoard : public Container {
 public:
  BeginnerBoard(const BeginnerChallengeHelper::Stamps& stamps, bool /*touchable*/)
      : stamps(stamps) {}

  BeginnerChallengeHelper::Stamps stamps;
  Signal<> sigClose;

  void refreshTouchArea() { pane_->refreshTouchArea(); }
  /// The cells, the bonus button and the close button.
  void disableButtons() { pane_->setEnabledNoRefresh(false); }

 protected:
  void setUp() override {
    Container::setUp();
    pane_ = addChild(make<TransparentTouchButton>(
        844, 640, TransparentTouchButton::Options{.autoRemove = false, .alpha = 0.5}));
    pane_->sigTouch.add(this, [this] { sigClose.dispatch(); });
  }

 private:
  Ref<TransparentTouchButton> pane_;
};
