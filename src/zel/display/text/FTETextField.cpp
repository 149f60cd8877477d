/*
 * Shows text through a single label, whose style is the only store of the field's settings; the
 * getters read them back from there. The setters for single traits go through set, which changes
 * the label and then redraws the tinted background, because its rectangle depends on the width and
 * the laid-out height. setUp makes the label, and the other methods rely on it being there.
 */
#include "zel/display/text/FTETextField.h"

#include "platform/display/Shape.h"
#include "platform/text/Text.h"
#include "platform/text/TextBlock.h"
#include "zel/display/text/FontNames.h"

void FTETextField::setUp() {
  MSprite::setUp();
  // Until setFieldWidth is called, the text is laid out in a width of 100.
  label_ =
      addChild(make<Text>(QString(), TextStyle{.font = FontNames::defaultFont(), .width = 100}));
}

const TextStyle& FTETextField::style() const {
  return label_->style();
}

// T is deduced from both arguments, so the value must have exactly the trait's type: an int for
// size wouldn't compile.
template <class T>
void FTETextField::set(T TextStyle::* trait, T value) {
  label_->set(trait, std::move(value));
  tint();
}

const QString& FTETextField::text() const {
  return label_->text();
}
void FTETextField::setText(const QString& text) {
  label_->setText(text);
  tint();
}

double FTETextField::fieldWidth() const {
  return style().width;
}
void FTETextField::setFieldWidth(double width) {
  set(&TextStyle::width, width);
}

bool FTETextField::multiline() const {
  return style().multiline;
}
void FTETextField::setMultiline(bool multiline) {
  set(&TextStyle::multiline, multiline);
}
void FTETextField::keepWords() {
  set(&TextStyle::keepsWords, true);
}

bool FTETextField::autoScale() const {
  return style().shrink;
}
void FTETextField::setAutoScale(bool autoScale) {
  set(&TextStyle::shrink, autoScale);
}

void FTETextField::setFieldHeight(double height) {
  set(&TextStyle::height, height);
}

double FTETextField::size() const {
  // Only a text that may shrink has to be laid out for the answer.
  return autoScale() || style().height > 0 ? label_->block().size() : style().size;
}
void FTETextField::setSize(double size) {
  if (size != 0) set(&TextStyle::size, size);
}

unsigned FTETextField::textColor() const {
  return style().color;
}
void FTETextField::setTextColor(unsigned color) {
  set(&TextStyle::color, color);
}

bool FTETextField::bold() const {
  return style().bold;
}
void FTETextField::setBold(bool bold) {
  set(&TextStyle::bold, bold);
}

FTETextField::Align FTETextField::align() const {
  return style().align;
}
void FTETextField::setAlign(Align align) {
  set(&TextStyle::align, align);
}

double FTETextField::leading() const {
  return style().leading;
}
void FTETextField::setLeading(double leading) {
  set(&TextStyle::leading, leading);
}

const QString& FTETextField::fontName() const {
  return style().font;
}
void FTETextField::setFontName(const QString& name) {
  set(&TextStyle::font, name);
}

void FTETextField::addBorder(unsigned color, double size) {
  // So strong a glow has a hard edge.
  setFilters({Filter::glow(color, 1, size, 64)});
}

void FTETextField::setTextFormat(const TextFormat& format) {
  // Font, leading and the other parts of the format are left out on purpose of this copy, so the
  // field keeps its own. As over skips 0 and false, a format can neither turn bold off nor set the
  // colour to 0, which is black.
  TextFormat taken{
      .size = format.size, .color = format.color, .bold = format.bold, .align = format.align};
  label_->setStyle(taken.over(style()));
  tint();
}

TextFormat FTETextField::textFormat() const {
  // The size is the one shown: a text set at 28 and shrunk to 20 gives 20. The alignment stays
  // empty, so laying this over another field keeps that field's own.
  return {.size = size(), .color = textColor(), .bold = bold()};
}

double FTETextField::height() const {
  return label_->textHeight();
}
double FTETextField::textHeight() const {
  const auto& lines = label_->block().lines();
  if (lines.empty()) return 0;
  // There is one gap fewer than lines, so one leading is taken off first: two lines of 30 with a
  // leading of 6 give -6 + 36 + 36 = 66.
  double sum = -leading();
  for (const TextBlock::Line& line : lines) sum += line.height + leading();
  return sum;
}
double FTETextField::textWidth() const {
  return label_->textWidth();
}

void FTETextField::setDrawBg(bool drawBg) {
  // Without this, a second true would add another shape and lose hold of the first.
  if (drawBg == static_cast<bool>(background_)) return;
  if (drawBg) {
    background_ = addChildAt(make<Shape>(), 0);
    tint();
  } else {
    removeChild(background_);
    background_ = nullptr;
  }
}

void FTETextField::tint() {
  // The old rectangle is cleared first, or the half-transparent red would pile up with each
  // change.
  if (background_) background_->clear().fill(0xFF0000, 0.3).rect(0, 0, fieldWidth(), height());
}
