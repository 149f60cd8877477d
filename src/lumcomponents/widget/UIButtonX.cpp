/*
 * Registers the button tag and sets up a push button from its attributes. The base must be set up
 * first, because the style, skin and curve go to labels and faces that it makes or draws.
 */
#include "lumcomponents/widget/UIButtonX.h"

#include "lumcomponents/UI.h"

static const bool hasButtonTag = UI::extend<UIButtonX>("button");

UIButtonX::UIButtonX(Container* parent, LayoutXml xml, const Attributes& attributes)
    : UIButton(parent, attributes.x, attributes.y, xml.text(), attributes.colour,
               attributes.backgroundColours, xml.says("alt", "true"), attributes.style7),
      xml_(std::move(xml)) {
  attributes_ = attributes;
}

void UIButtonX::setUp() {
  UIButton::setUp();
  for (const auto& label : {label_, shadowLabel_}) label->setStyleOf(xml_);
  setSkin(xml_["skin"]);
  setCurve(xml_.number("curve").value_or(curve()));
  setGoTo(xml_["goTo"], xml_["transition"]);
  // layout gets a copy, so a write to attributes_ can't alter what it is reading.
  layout(Attributes(attributes_));
}

void UIButtonX::layout(const Attributes& attributes) {
  UIButton::layout(attributes);
  if (attributes.fillV()) setSkinHeight(attributes.heightV());
  if (attributes.fillH()) setFixwidth(attributes.widthH());
}
