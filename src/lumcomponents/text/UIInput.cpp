/*
 * Draws a box around a `UIBlueText` and passes texts, focus and edits between that field and the
 * outside. `setUp` makes the field, and until then `label_` is null, so texts, widths and height
 * can't be used earlier. The height follows from the label and the width from `fixwidth_`, and
 * changes to the text, the field or the width redraw the outline.
 */
#include "lumcomponents/text/UIInput.h"

#include "lumcomponents/text/Markup.h"
#include "platform/stage/Events.h"

namespace {

constexpr double InputCurve = 16, InputCurve7 = 6;
constexpr double InputMarginX = 10, InputMarginY = 7, CompactMargin = 4;
constexpr unsigned InputOutline = 0x333339, InputShadow = 0xAAAAAC;
constexpr unsigned InputBackground = 0xF0F0F0, InputBackground7 = 0xFFFFFF;

}  // namespace

UIInput::UIInput(Container* parent, double x, double y, QString text, Colours colours, bool alt,
                 QString prompt, unsigned promptColour, bool style7)
    : LumSprite(parent),
      colours_(std::move(colours)),
      alt_(alt),
      firstText_(std::move(text)),
      prompt_(std::move(prompt)),
      promptColour_(promptColour),
      style7_(style7) {
  setPosition(x, y);
}

void UIInput::setUp() {
  LumSprite::setUp();
  setInputField(make<UIBlueText>(this, marginX(), marginY() + 1, prompt_, -1,
                                 TextFormat{.size = 16, .color = 0x333333}, !prompt_.isEmpty(),
                                 promptColour_));
  // The wrapping element gives plain text a single root as well, so that any children found are
  // tags of the text itself.
  bool hasTags = !LayoutXml::tryRead("<t>" + firstText_ + "</t>").children().empty();
  hasTags ? setHtmlText(firstText_) : setText(firstText_);
  sigPointerDown().add(this, [](PointerEvent& event) { event.bubbles = false; });
  sigClick().add(this, &UIInput::focus);
}

double UIInput::marginX() const {
  return alt_ ? CompactMargin : InputMarginX;
}

double UIInput::marginY() const {
  return alt_ ? CompactMargin : InputMarginY;
}

// A font of 16 gives 30 with the usual margins and 24 with the narrow ones.
double UIInput::height() const {
  return label_->height() + 2 * marginY();
}

void UIInput::setText(const QString& text) {
  label_->setText(text);
  drawOutline();
}

void UIInput::setHtmlText(const QString& markup) {
  label_->setHtmlText(markup);
  drawOutline();
}

// Unlike the first text, a value is searched for tags only if it is `Markup`.
void UIInput::showValue(const Value& value) {
  Ref<Markup> markup = Markup::in(value);
  markup ? setHtmlText(markup->text) : setText(Markup::plainText(value));
}

// The former field is disconnected before it leaves, so its edits no longer count as this input's.
// The new one then takes over the present width.
void UIInput::setInputField(const Ref<UIBlueText>& field) {
  if (label_ && label_ != field) {
    label_->sigEdit.remove(this, &UIInput::onEdit);
    label_->removeFromParent();
  }
  label_ = addChildAt(field, 0);
  label_->sigEdit.add(this, &UIInput::onEdit);
  setFixwidth(fixwidth_);
}

void UIInput::setFixwidth(double width) {
  fixwidth_ = width;
  // A width of 80 leaves 60 for the text, or 72 with narrow margins.
  label_->setFixwidth(width - 2 * marginX());
  drawOutline();
}

QRectF UIInput::stageRect() const {
  return label_->stageMatrix().map(QRectF(0, 0, label_->width(), label_->height()));
}

// The layers are painted from back to front, each over the last. In the style7 look the second
// layer is the field itself, so nothing follows it; in the classic look it is the shadow, with the
// field on top.
void UIInput::drawOutline() {
  double w = fixwidth_, h = height(), curve = style7_ ? InputCurve7 : InputCurve;
  Shape& shape = graphics().clear();
  if (colours_.size() > 3) shape.fill(colours_[3]).rect(0, 0, w, h + 1);
  shape.fill(Colour::entry(colours_, 0, InputOutline)).roundRect(0, 0, w, h, curve);
  shape
      .fill(style7_ ? Colour::entry(colours_, 1, InputBackground7)
                    : Colour::entry(colours_, 2, InputShadow))
      .roundRect(1, 1, w - 2, h - 2, curve - 1);
  if (style7_) return;
  // It leaves the shadow showing at the top and at the left.
  shape.fill(Colour::entry(colours_, 1, InputBackground))
      .roundRect(2.5, 3, w - 3.5, h - 4, curve - 2);
}

void UIInput::destructor() {
  LumSprite::destructor();
  // Ends any typing, so that the device's field doesn't outlive the box.
  label_->destructor();
}
