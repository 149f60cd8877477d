#include "zel/ui/component/TmMouseTouchCheckbox.h"

namespace {
const bool known = Art::addClass<TmMouseTouchCheckbox>("TmMouseTouchCheckbox");
}

void TmMouseTouchCheckbox::onArtBuilt(const ArtNode& art) {
  TmMouseTouchButton::onArtBuilt(art);
  stop();
}

void TmMouseTouchCheckbox::setChecked(bool checked) {
  isChecked_ = checked;
  int off = 1, on = 2;
  if (currentFrame() == (checked ? off : on)) gotoAndStop(checked ? on : off);
}

void TmMouseTouchCheckbox::onTouched() {
  setChecked(!isChecked_);
  sigChange.dispatch(isChecked_);
  TmMouseTouchButton::onTouched();
}
