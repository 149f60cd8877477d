#pragma once

#include "lumcomponents/widget/UISlider.h"

/// The tag "slider": `<slider id="volume" value="0.8" alignH="fill"/>`. With `alt="true"` its knob
/// is small.
class UISliderX : public UISlider {
 public:
  UISliderX(Container* parent, const LayoutXml& xml, const Attributes& attributes);

  void layout(const Attributes& attributes) override;

 protected:
  void setUp() override;

 private:
  QString firstValue_;
};
