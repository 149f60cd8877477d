#include "lumcomponents/core/LumMasking.h"

LumMasking::LumMasking(Container* parent, LayoutXml xml, const Attributes& attributes)
    : LumSprite(parent, attributes), xml_(std::move(xml)) {
  setMaskSize(attributes);
}

void LumMasking::setMasking(bool masking) {
  masking_ = masking;
  if (masking) return doMasking();
  if (Ref<Shape> shape = std::exchange(maskShape_, nullptr)) {
    setMask(nullptr);
    shape->removeFromParent();
  }
}

void LumMasking::refreshMasking(const Attributes& slot) {
  setMaskSize(slot);
  if (masking_) doMasking();
}

void LumMasking::setMaskSize(const Attributes& attributes) {
  maskSize_ = {attributes.widthH(), attributes.heightV()};
}

void LumMasking::doMasking() {
  if (!maskShape_) setMask(maskShape_ = make<Shape>());
  if (!maskShape_->parent()) addChild(maskShape_);
  maskShape_->clear().fill(0).rect(0, 0, maskSize_.width(), maskSize_.height());
}

void LumMasking::cutout(const QRectF& rectangle) {
  if (!maskShape_) doMasking();
  maskShape_->rect(rectangle.x(), rectangle.y(), rectangle.width(), rectangle.height());
}
