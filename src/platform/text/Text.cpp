/*
 * Keeps a text and its style, and lays them out only when the lines, a measure or the drawing is
 * asked for; a real change to either drops the block, so the next question builds a new one.
 */
#include "platform/text/Text.h"

#include "platform/base/ClassInfo.h"
#include "platform/text/TextBlock.h"

Text::Text(QString text, TextStyle style) : text_(std::move(text)), style_(std::move(style)) {}
Text::~Text() = default;

void Text::reset() {
  block_ = nullptr;
  changed();
}

void Text::setText(const QString& text) {
  if (text == text_) return;
  text_ = text;
  reset();
}

void Text::setStyle(const TextStyle& style) {
  if (style == style_) return;
  style_ = style;
  reset();
}

const TextBlock& Text::block() const {
  if (!block_) block_ = make<TextBlock>(text_, style_);
  return *block_;
}

double Text::textWidth() const {
  return block().width();
}
double Text::textHeight() const {
  return block().height();
}

Drawing* Text::drawing() const {
  // Until this call block_ may be null.
  block();
  return block_.get();
}
