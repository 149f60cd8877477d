#include "zel/font/BitmapFontTextField.h"

#include "platform/base/ClassInfo.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"

BitmapFontTextField::BitmapFontTextField(double width, double height, QString text,
                                         QString fontName, double fontSize, HAlign hAlign,
                                         VAlign vAlign)
    : width_(width),
      height_(height),
      text_(std::move(text)),
      fontName_(std::move(fontName)),
      fontSize_(fontSize),
      hAlign_(hAlign),
      vAlign_(vAlign) {}

void BitmapFontTextField::setUp() {
  MSprite::setUp();
  refresh();
}

void BitmapFontTextField::setText(const QString& text) {
  if (text == text_) return;
  text_ = text;
  refresh();
}

void BitmapFontTextField::refresh() {
  removeAllChildren();
  auto letters =
      BitmapFont::get(fontName_)->layOut(text_, width_, height_, fontSize_, hAlign_, vAlign_);
  for (const BitmapFont::Placed& letter : letters) {
    auto picture = addChild(make<Bitmap>(letter.letter->picture));
    picture->setPosition(letter.x, letter.y);
    picture->setScale(letter.scale);
  }
}
