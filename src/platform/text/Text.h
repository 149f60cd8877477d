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
  /// Changes one trait of the style: `text->set(&TextStyle::leading, 8)`.
  template <class T>
  void set(T TextStyle::* trait, std::type_identity_t<T> value) {
    TextStyle style = style_;
    style.*trait = std::move(value);
    setStyle(style);
  }
  void setSize(double size) { set(&TextStyle::size, size); }
  void setColor(unsigned color) { set(&TextStyle::color, color); }
  void setAlign(TextStyle::Align align) { set(&TextStyle::align, align); }
  void setMultiline(bool multiline) { set(&TextStyle::multiline, multiline); }

  /// The lines as they stand now, on stage or not.
  const TextBlock& block() const;
  double textWidth() const;
  double textHeight() const;

  Drawing* drawing() const override;

 private:
  void reset();

  QString text_;
  TextStyle style_;
  mutable Ref<TextBlock> block_;
};
