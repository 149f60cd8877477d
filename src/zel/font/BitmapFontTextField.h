#pragma once

#include "zel/display/MSprite.h"
#include "zel/font/BitmapFont.h"

/// Shows a text in a bitmap font, in an area of a fixed size. It neither shrinks nor kerns.
class BitmapFontTextField : public MSprite {
 public:
  /// A size of -1 is the font's own.
  BitmapFontTextField(double width, double height, QString text, QString fontName,
                      double fontSize = -1, HAlign hAlign = HAlign::LEFT,
                      VAlign vAlign = VAlign::TOP, bool autoRefresh = true);

  const QString& text() const { return text_; }
  void setText(const QString& text) { change(text_, text); }
  const QString& fontName() const { return fontName_; }
  void setFontName(const QString& name) { change(fontName_, name); }
  double fontSize() const { return layout_.size; }
  void setFontSize(double size) { change(layout_.size, size); }
  HAlign hAlign() const { return layout_.hAlign; }
  void setHAlign(HAlign align) { change(layout_.hAlign, align); }
  VAlign vAlign() const { return layout_.vAlign; }
  void setVAlign(VAlign align) { change(layout_.vAlign, align); }
  /// Of the letters alone.
  const ColorMatrix& colorTransform() const { return colorTransform_; }
  void setColorTransform(const ColorMatrix& colors) { change(colorTransform_, colors); }
  /// The colour of a line around the area, with its alpha.
  unsigned border() const { return border_; }
  void setBorder(unsigned argb) { change(border_, argb); }

  /// Off: changes wait for `refresh`.
  bool autoRefresh() const { return autoRefresh_; }
  void setAutoRefresh(bool autoRefresh) { change(autoRefresh_, autoRefresh); }
  /// Throws when there is no such font.
  void refresh();

  double width() const override { return layout_.width; }
  double height() const override { return layout_.height; }

 protected:
  void setUp() override;

 private:
  template <class T>
  void change(T& trait, const T& value) {
    if (trait == value) return;
    trait = value;
    isStale_ = true;
    if (autoRefresh_) refresh();
  }
  void addBorder();

  BitmapFont::Layout layout_;
  QString text_, fontName_;
  ColorMatrix colorTransform_;
  unsigned border_ = 0;
  bool autoRefresh_;
  bool isStale_ = true;
};
