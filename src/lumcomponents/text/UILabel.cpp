/*
 * Wraps an `FTETextField` and sets its look from markup or from layout elements. `setXmlText`
 * decides whether a text has tags; `setHtmlText` then takes the look from them and passes on the
 * text outside. `align` and `setFont` serve both markup and `setStyleOf`. The field exists only
 * from `setUp` on, so nearly all methods have to wait for that.
 */
#include "lumcomponents/text/UILabel.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/text/Markup.h"
#include "lumcomponents/text/ParseHelper.h"

namespace {

constexpr double FieldWidth = 700, Leading = 8;
constexpr int LargestFont = 640;  // the stage's height

}  // namespace

// The parent is only remembered here; `setUp` adds the label to it last, when field and text are
// ready. Coordinates lose their fraction, so 10.7 becomes 10.
UILabel::UILabel(Container* parent, double x, double y, QString text, TextFormat format)
    : firstParent_(parent), firstText_(std::move(text)), firstFormat_(std::move(format)) {
  setPosition(std::trunc(x), std::trunc(y));
}

void UILabel::setUp() {
  MSprite::setUp();
  setMouseEnabled(false);
  setMouseChildren(false);
  field_ = addChild(make<FTETextField>());
  field_->setTextFormat(firstFormat_);
  field_->setFieldWidth(FieldWidth);
  field_->setLeading(Leading);
  setXmlText(firstText_.isEmpty() ? QStringLiteral(" ") : firstText_);
  if (firstParent_) std::exchange(firstParent_, nullptr)->addChild(Ref(this));
}

void UILabel::setValue(const Value& value) {
  Ref<Markup> markup = Markup::in(value);
  markup ? setXmlText(markup->text) : setText(Markup::plainText(value));
}

// A text such as "1 < 2" has the sign but isn't well-formed, so it is shown as it is.
void UILabel::setXmlText(const QString& text) {
  bool hasTags =
      text.contains(u'<') && !LayoutXml::tryRead("<t>" + text + "</t>").children().empty();
  if (!hasTags) return setText(text);
  setHtmlText(text);
  // Markup of nothing but tags leaves a blank, as an empty first text does.
  if (this->text().isEmpty()) setText(" ");
}

void UILabel::setHtmlText(const QString& markup) {
  auto tags = ParseHelper::parse(markup);
  align(tags["label"].value("alignH"), tags["label"].contains("right"));
  setFont(tags["font"].value("size"), tags["font"].value("color"));
  setText(ParseHelper::outsideTags(markup));
}

void UILabel::setStyleOf(const LayoutXml& xml) {
  if (xml.is("label")) align(xml["alignH"], xml.has("right"));
  if (xml.is("font")) setFont(xml["size"], xml["color"]);
  // Children come after their parent, so the innermost or last element decides.
  for (const LayoutXml& child : xml.children()) setStyleOf(child);
}

void UILabel::align(const QString& alignH, bool right) {
  if (right || alignH == u"right") {
    // Narrowed from 700 to 200, so that the text ends at the right edge of the width the label
    // reports.
    field_->setFieldWidth(Width);
    field_->setAlign(TextStyle::Align::Right);
  } else if (alignH == u"center") {
    field_->setAlign(TextStyle::Align::Center);
  }
}

void UILabel::setFont(const QString& size, const QString& colour) {
  // A size of 900 becomes 640, and a negative one 0.
  field_->setSize(std::clamp(LayoutXml::leadingInteger(size), 0, LargestFont));
  if (colour.isEmpty()) return;
  field_->setTextColor(UI::toColourValue(colour.startsWith(u'#') ? colour : u'#' + colour));
}

void UILabel::centreInOwnWidth() {
  setFixwidth(Width);
  field_->setAlign(TextStyle::Align::Center);
  setAutoSize(true);
}

void UILabel::setFixheight(double height) {
  setAutoSize(height < 0);
  if (height >= 0) field_->setHeight(height);
}
