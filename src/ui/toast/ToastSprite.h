#pragma once

#include "zel/display/MSprite.h"

/// One notice of the stack in the corner. Touches pass through it.
class ToastSprite : public MSprite {
 public:
  static constexpr double HEIGHT = 48;  // of a notice of one line, at least

  ToastSprite(QString text, double life) : text_(std::move(text)), life_(life) {}

  const QString& text() const { return text_; }
  double slotHeight() const { return slotHeight_; }

 protected:
  void setUp() override;
  void onAddedToStage() override;

 private:
  QString text_;
  double life_;
  double slotHeight_ = HEIGHT;
};
