#pragma once

#include "zel/display/MSprite.h"

/// A text, or a grey hint while there is none, on a round white field.
class BorderedTextField : public MSprite {
 public:
  struct Look {
    double fontSize = 24;
    QString blankMessage;
    double width = 0, height = 0;
    double marginWidth = 8, marginHeight = 8;
    bool multiline = false;
  };

  BorderedTextField(QString text, Look look) : text_(std::move(text)), look_(std::move(look)) {}

  const QString& text() const { return text_; }
  void setText(const QString& text);

  // For boxes that do more. The rectangle around the field makes it easier to hit.
  static void drawBox(Container& into, const Look& look);
  static Ref<Node> drawText(Container& into, const QString& text, const Look& look);

 protected:
  void setUp() override;

 private:
  QString text_;
  Look look_;
  Ref<Node> shown_;
};
