/*
 * Builds a notice from its text and, once it is on the stage, lets it slide in, fade out and
 * remove itself. ToastStack reads the slot height from it and hears of its removal.
 */
#include "ui/toast/ToastSprite.h"

#include "async/Tween.h"
#include "platform/display/Shape.h"
#include "zel/core/Director.h"
#include "zel/display/text/FTETextFieldBuilder.h"

namespace {
constexpr double FadeTime = 0.15;
}

void ToastSprite::setUp() {
  MSprite::setUp();
  setMouseEnabled(false);
  setMouseChildren(false);
  auto field = FTETextFieldBuilder::build(text_)
                   .width(800)
                   .size(24)
                   .color(0xFFFFFF)
                   .leading(6)
                   .multiline()
                   .pos(14, 8)
                   .addTo(this);
  field->keepWords();
  double height = field->height() + 20;
  auto box = addChildAt(make<Shape>(), 0);
  box->fill(0, 0.8).roundRect(0, 0, field->maxWidth() + 28, height, 24);
  // A low box still takes a slot of 48, while a field 60 high makes both box and slot 80.
  slotHeight_ = std::max(HEIGHT, height);
}

void ToastSprite::onAddedToStage() {
  MSprite::onAddedToStage();
  // The slide ends at the x that the notice has on arrival, so that has to be set before it is
  // added: from 12, it starts at -28.
  double left = x();
  setPosition(left - 40, y());
  setAlpha(0);
  Tween::to(this, FadeTime, {.x = left, .alpha = 1}, Ease::QuadOut);
  // A life of 0.3 or less leaves no time between the two fades, so the notice just vanishes; one
  // of 2 seconds starts to fade at 1.85.
  if (life_ > 2 * FadeTime) {
    Director::delayCall(this, life_ - FadeTime,
                        [this] { Tween::to(this, FadeTime, {.alpha = 0}); });
  }
  Director::delayCall(this, life_, [this] { removeFromParent(); });
}
