#pragma once

#include "platform/display/Node.h"
#include "platform/text/TextStyle.h"

class TextBlock;

/// A node that shows a text. Its first base line stands `size` below its y.
class Text : public Node {
 public:
  explicit Text(QString text = {}, TextStyle style = {});
  ~Text() override;

  const QString& text() const { return text_; }
  void setText(const QString& text);
  const TextStyle& style() const { return style_; }
  void setStyle(const TextStyle& style);
  void setSize(double size) { with(&TextStyle::size, size); }
  void setColor(unsigned color) { with(&TextStyle::color, color); }
  void setAlign(TextStyle::Align align) { with(&TextStyle::align, align); }

  /// The lines as they stand now, on stage or not.
  const TextBlock& block() const;
  double textWidth() const;
  double textHeight() const;

  Drawing* drawing() const override;

 private:
  template <class T>
  void with(T TextStyle::*trait, T value) {
    TextStyle style = style_;
    style.*trait = value;
    setStyle(style);
  }
  void reset();

  QString text_;
  TextStyle style_;
  mutable Ref<TextBlock> block_;
};
