#pragma once

#include "platform/art/Art.h"
#include "zel/display/MSprite.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"

/// Tells that a guest is easier to satisfy from now on.
// To come: its own view, the button, and sliding in.
class AddSatisfiedScoreWin : public MSprite {
 public:
  AddSatisfiedScoreWin(QString title, int score, bool /*removeButton*/)
      : title_(std::move(title)), score_(score) {}

 protected:
  void setUp() override {
    MSprite::setUp();
    addChild(Art::make("common.svg#window", {500, 200}));
    FTETextFieldBuilder::build(title_ + "\n満足度スコアの基本点+" + QString::number(score_))
        .width(500)
        .multiline()
        .leading(24)
        .alignCenter()
        .color(UiColor::TEXT_BROWN)
        .y(60)
        .addTo(this);
  }

 private:
  QString title_;
  int score_;
};
