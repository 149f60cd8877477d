/*
 * Turns a label tag into a text field and fits it to its slot. setUp applies the tag's settings in
 * turn, so a later width or alignment replaces an earlier one; layout then repeats the slot's
 * sizes and the tag's own autosize.
 */
#include "lumcomponents/text/UILabelX.h"

namespace {
constexpr double ChangeValuesWidth = 820;
}  // namespace

UILabelX::UILabelX(Container* parent, LayoutXml xml, const Attributes& attributes)
    : UILabel(parent, attributes.x, attributes.y, xml.children().empty() ? xml.text() : QString()),
      xml_(std::move(xml)),
      attributes_(attributes) {}

void UILabelX::setUp() {
  UILabel::setUp();
  // For a tag with child elements the constructor gave the base an empty text. The real one is set
  // here, after the style.
  if (!xml_.children().empty()) {
    setStyleOf(xml_);
    if (!xml_.text().isEmpty()) setText(xml_.text());
  }
  if (std::optional<double> height = xml_.number("height")) setFixheight(*height);
  if (attributes_.fillH() || xml_.has("height")) {
    setFixwidth(attributes_.widthH());
    setTextFormat({.align = attributes_.textAlign()});
  }
  if (xml_.isOn("autosize")) setAutoSize(true);
  if (xml_.says("right", "true")) {
    setTextFormat({.align = TextStyle::Align::Right});
    setAutoSize(true);
  }
  if (xml_.says("change_values", "true")) setFixwidth(ChangeValuesWidth);

  // In an id "multiline" wins over "autosize", and "oneline" blocks the id's autosize but not the
  // tag's attribute.
  QString id = xml_["id"];
  if (id.contains(u"multiline")) {
    setMultiline(true);
  } else if (id.contains(u"autosize") && !id.contains(u"oneline")) {
    setAutoSize(true);
  }
}

void UILabelX::layout(const Attributes& attributes) {
  attributes_ = attributes;
  if (attributes.fillV()) setFixheight(attributes.heightV());
  if (attributes.fillH()) setFixwidth(attributes.widthH());
  if (xml_.isOn("autosize")) setAutoSize(true);
}
