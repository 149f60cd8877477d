/*
 * Builds the border and the letters as children, the border first so that it lies beneath. A
 * setter that brings a new value marks them stale and, with auto refresh on, rebuilds them at
 * once.
 */
#include "zel/font/BitmapFontTextField.h"

#include "platform/base/ClassInfo.h"
#include "platform/display/Shape.h"

BitmapFontTextField::BitmapFontTextField(double width, double height, QString text,
                                         QString fontName, double fontSize, HAlign hAlign,
                                         VAlign vAlign, bool autoRefresh)
    : layout_{width, height, fontSize, hAlign, vAlign, /*autoScale=*/false, /*kerning=*/false},
      text_(std::move(text)),
      fontName_(std::move(fontName)),
      autoRefresh_(autoRefresh) {}

void BitmapFontTextField::setUp() {
  MSprite::setUp();
  if (autoRefresh_) refresh();
}

void BitmapFontTextField::refresh() {
  if (!isStale_) return;
  removeAllChildren();
  if (border_ != 0) addBorder();
  BitmapFont::get(fontName_)->addLetters(*this, text_, layout_, colorTransform_);
  // Cleared last, so that after a missing font has thrown, the next refresh tries again.
  isStale_ = false;
}

/// It is twice as thick at the right and below.
void BitmapFontTextField::addBorder() {
  // With a width of 100 the inner edge runs from 1 to 98.
  addChild(make<Shape>())
      ->fill(border_ & 0xFFFFFF, (border_ >> 24) / 255.0)
      .rect(0, 0, width(), height())
      .rect(1, 1, width() - 3, height() - 3);
}
