#pragma once

#include "model/Item.h"
#include "platform/text/Text.h"
#include "zel/display/TransparentTouchButton.h"

/// What the recipes of a reward let the player make. It removes itself when he closes it.
// To come: so far a title, which a touch anywhere sends away.
class CertBonusRecipeDisplay : public Container {
 public:
  CertBonusRecipeDisplay(const std::vector<Ref<Item>>& /*bonus*/, bool /*bgDark*/) {}

  Ref<Text> tfTitle;
  Signal<> sigClose;

 protected:
  void setUp() override {
    Container::setUp();
    addChild(TransparentTouchButton::createStageSizeTransparentTouchButton({.alpha = 0.85}))
        ->sigTouch.addOnce(this, [this] {
          removeFromParent();
          sigClose.dispatch();
        });
    tfTitle = addChild(make<Text>("レシピ", TextStyle{.color = 0xFFFFFF}));
    tfTitle->setPosition(120, 300);
  }
};
