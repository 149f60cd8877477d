#pragma once

#include "lumcomponents/core/LumSprite.h"

/// A field in which the player types. It takes its presses itself, and no scroller passes any on.
// To come. So far it only holds a text.
class UIInput : public LumSprite {
 public:
  static constexpr auto TEXT_INPUT = "textInput";  // the player has typed

  using LumSprite::LumSprite;

  const QString& text() const { return text_; }
  void setText(const QString& text) { text_ = text; }

 private:
  QString text_;
};
