/*
 * Builds an input from its tag: the constructor turns attributes into `UIInput`'s arguments, and
 * `setUp` adds what needs the finished field.
 */
#include "lumcomponents/text/UIInputX.h"

#include "lumcomponents/UI.h"

static const bool hasInputTag = UI::extend<UIInputX>("input");

UIInputX::UIInputX(Container* parent, LayoutXml xml, const Attributes& attributes)
    : UIInput(parent, attributes.x, attributes.y, xml.text(), attributes.backgroundColours,
              attributes.style7 != xml.says("alt", "true"), xml["prompt"],
              xml.has("promptColour") ? UI::toColourValue(xml["promptColour"]) : UIBlueText::GREY,
              attributes.style7),
      xml_(std::move(xml)) {
  attributes_ = attributes;
}

void UIInputX::setUp() {
  UIInput::setUp();
  label_->setStyleOf(xml_);
  label_->setPassword(xml_.says("password", "true"));
  // The style may have changed the font's size, and with it the height.
  drawOutline();
  layout(Attributes(attributes_));
}

void UIInputX::layout(const Attributes& attributes) {
  UIInput::layout(attributes);
  if (attributes.fillH()) setFixwidth(attributes.widthH());
}
