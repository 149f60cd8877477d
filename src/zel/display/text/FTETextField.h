#pragma once

#include "zel/display/MSprite.h"
#include "zel/display/text/TextFormat.h"

class Shape;
class Text;

/// The field that shows almost every text of the game: names, levels, prices, talk. Make one with
/// `FTETextFieldBuilder`. What is set shows at once, and what is measured is right on and off the
/// stage.
///
/// The first base line stands `size` below its y and the next ones `size` + `leading` further down,
/// whatever the font.
class FTETextField : public MSprite {
 public:
  using Align = TextStyle::Align;

  const QString& text() const;
  void setText(const QString& text);

  /// The width in which lines are broken and aligned.
  double fieldWidth() const;
  void setFieldWidth(double width);
  /// Without it only the first line shows.
  bool multiline() const;
  void setMultiline(bool multiline);
  /// For a field that may grow: it takes another line rather than break a word.
  void keepWords();
  /// Makes the lines smaller until they are no higher than that, and leaves out what still is.
  void setFieldHeight(double height);
  /// Makes a single line smaller, down to 6, until it fits the width.
  bool autoScale() const;
  void setAutoScale(bool autoScale);

  /// The size as shown, which may have been lowered to fit. Setting 0 has no effect.
  double size() const;
  void setSize(double size);
  unsigned textColor() const;
  void setTextColor(unsigned color);
  bool bold() const;
  void setBold(bool bold);
  Align align() const;
  void setAlign(Align align);
  double leading() const;  // added between lines
  void setLeading(double leading);
  /// The player's choice at the time when the field was made, unless it was given another.
  const QString& fontName() const;
  void setFontName(const QString& name);
  /// An outline around the letters. It takes the place of other filters.
  void addBorder(unsigned color = 0xFFFFFF, double size = 4);

  /// Takes over the format's size, colour, weight and alignment, as far as it has them.
  void setTextFormat(const TextFormat& format);
  TextFormat textFormat() const;

  /// The field's width, and the height of its lines; the field's own scale doesn't count.
  double width() const override { return fieldWidth(); }
  double height() const override;
  /// What the font takes for all lines, with the leading between them; more than `height`.
  double textHeight() const;
  /// Of the widest line.
  double textWidth() const;
  double maxWidth() const { return textWidth(); }

  /// Tints the field, to see where it stands while a screen is being made.
  void setDrawBg(bool drawBg);

 protected:
  void setUp() override;

 private:
  const TextStyle& style() const;
  template <class T>
  void set(T TextStyle::* trait, T value);
  void tint();

  Ref<Text> label_;
  Ref<Shape> background_;
};
