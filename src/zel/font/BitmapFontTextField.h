#pragma once

#include "zel/display/MSprite.h"
#include "zel/font/BitmapFont.h"

/// Shows a text in a bitmap font of the package, in an area of a fixed size.
class BitmapFontTextField : public MSprite {
 public:
  /// A size of -1 is the font's own.
  BitmapFontTextField(double width, double height, QString text, QString fontName,
                      double fontSize = -1, HAlign hAlign = HAlign::LEFT,
                      VAlign vAlign = VAlign::TOP);

  const QString& text() const { return text_; }
  void setText(const QString& text);

  double width() const override { return width_; }
  double height() const override { return height_; }

 protected:
  void setUp() override;

 private:
  void refresh();

  double width_, height_;
  QString text_, fontName_;
  double fontSize_;
  HAlign hAlign_;
  VAlign vAlign_;
};
