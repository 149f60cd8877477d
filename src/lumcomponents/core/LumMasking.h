#pragma once

#include "lumcomponents/core/LumSprite.h"

/// A component that can clip its content to its slot. Nothing is clipped unless the element says
/// `mask="true"`: screens lay their bars over what scrolls.
class LumMasking : public LumSprite {
 public:
  LumMasking(Container* parent, LayoutXml xml, const Attributes& attributes);

  void setMasking(bool masking);
  /// Cuts a hole into the clip, or adds what lies outside of it.
  void cutout(const QRectF& rectangle);

 protected:
  void startMasking() { setMasking(xml_.isOn("mask")); }
  /// After the slot has changed.
  void refreshMasking() { refreshMasking(attributes_); }
  void refreshMasking(const Attributes& slot);
  void setMaskSize(const Attributes& attributes);
  void doMasking();

  LayoutXml xml_;

 private:
  bool masking_ = false;
  QSizeF maskSize_;
  Ref<Shape> maskShape_;
};
