/*
 * Registers the slider tag and starts a slider with the tag's width and value.
 */
#include "lumcomponents/widget/UISliderX.h"

#include "lumcomponents/UI.h"

static const bool hasSliderTag = UI::extend<UISliderX>("slider");

UISliderX::UISliderX(Container* parent, const LayoutXml& xml, const Attributes& attributes)
    : UISlider(parent, attributes.x, attributes.y, attributes.backgroundColours,
               xml.says("alt", "true"), attributes.style7),
      firstValue_(xml["value"]) {
  attributes_ = attributes;
}

void UISliderX::setUp() {
  UISlider::setUp();
  // The base has made the knob by now, which both calls need. A first value that is no number
  // leaves the knob at 0.5.
  layout(Attributes(attributes_));
  setText(firstValue_);
}

void UISliderX::layout(const Attributes& attributes) {
  UISlider::layout(attributes);
  if (attributes.fillH()) setFixwidth(attributes.widthH());
}
