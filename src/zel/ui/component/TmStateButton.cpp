/*
 * Steps through the clip's frames, one for each state, and tells the new state before the touch.
 */
#include "zel/ui/component/TmStateButton.h"

namespace {
const bool knowsTmStateButton = Art::addClass<TmStateButton>("TmStateButton");
}

void TmStateButton::onArtBuilt(const ArtNode& art) {
  TmButton::onArtBuilt(art);
  stop();
}

void TmStateButton::setState(int state) {
  // With three frames, state 2 is followed by 3 % 3 = 0, shown as frame 1.
  state_ = state % stateNum();
  gotoAndStop(state_ + 1);
}

void TmStateButton::onTouched() {
  setState(state_ + 1);
  sigChange.dispatch(state_);
  TmButton::onTouched();
}
