#include "zel/ui/component/TmCheckBox.h"

namespace {
const bool known = Art::addClass<TmCheckBox>("TmCheckBox");
}

void TmCheckBox::onArtBuilt(const ArtNode& art) {
  TmButton::onArtBuilt(art);
  stop();
}

void TmCheckBox::setChecked(bool checked) {
  isChecked_ = checked;
  int off = 1, on = 2;
  if (currentFrame() == (checked ? off : on)) gotoAndStop(checked ? on : off);
}

void TmCheckBox::onTouched() {
  setChecked(!isChecked_);
  sigChange.dispatch(isChecked_);
  TmButton::onTouched();
}
