/*
 * Draws a white box and over it either the text or, when that is empty, a grey hint. `setUp` draws
 * the box once, while `setText` replaces just the text node, so `setUp` must have run before a
 * different text is set. The static methods keep no state and work on whatever container they are
 * given.
 */
#include "ui/component/BorderedTextField.h"

#include "platform/display/Shape.h"
#include "zel/display/text/FTETextFieldBuilder.h"

void BorderedTextField::drawBox(Container& into, const Look& look) {
  auto around = into.addChild(make<Shape>());
  around->fill(0xFFFFFF, 0).rect(-20, -20, look.width + 40, look.height + 40);
  auto box = into.addChild(make<Shape>());
  box->fill(0xFFFFFF).line(3, 0xA87B45).roundRect(0, 0, look.width, look.height, 24);
}

Ref<Node> BorderedTextField::drawText(Container& into, const QString& text, const Look& look) {
  auto builder = FTETextFieldBuilder::build(text.isEmpty() ? look.blankMessage : text);
  builder.width(look.width - 2 * look.marginWidth)
      .size(look.fontSize)
      .leading(look.fontSize / 3)
      .color(text.isEmpty() ? 0xAAAAAA : 0x333333)
      .pos(look.marginWidth, look.marginHeight);
  if (look.multiline) builder.multiline().height(look.height - 2 * look.marginHeight);
  Ref<Node> shown = builder.addTo(Ref<Container>(&into));
  // At size 24 the limit is 72: a multiline box 60 high centres its text, and one 72 high leaves
  // it at the top margin.
  bool isLow = look.height < 3 * look.fontSize;  // no room for two lines
  if (look.multiline && isLow) {
    // Letters stand a little low in their line.
    shown->setY(std::round((look.height - shown->height()) / 2 - look.fontSize / 12.));
  }
  return shown;
}

void BorderedTextField::setUp() {
  MSprite::setUp();
  drawBox(*this, look_);
  shown_ = drawText(*this, text_, look_);
}

void BorderedTextField::setText(const QString& text) {
  if (text == text_) return;
  text_ = text;
  shown_->removeFromParent();
  shown_ = drawText(*this, text_, look_);
}
