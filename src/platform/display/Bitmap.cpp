/*
 * Keeps each Pixels' list of the bitmaps showing it in step, as they are set, replaced or
 * destroyed, so no dead bitmap stays listed.
 */
#include "platform/display/Bitmap.h"

#include "platform/display/Pixels.h"

Bitmap::Bitmap(Ref<Pixels> pixels) {
  setPixels(std::move(pixels));
}

Bitmap::~Bitmap() {
  if (pixels_) std::erase(pixels_->shownBy_, this);
}

void Bitmap::setPixels(Ref<Pixels> pixels) {
  if (pixels == pixels_) return;
  if (pixels_) std::erase(pixels_->shownBy_, this);
  pixels_ = std::move(pixels);
  if (pixels_) pixels_->shownBy_.push_back(this);
  changed();
}

Drawing* Bitmap::drawing() const {
  return pixels_.get();
}
