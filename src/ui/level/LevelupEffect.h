#pragma once

#include "async/Tween.h"
#include "platform/art/Art.h"
#include "platform/clip/Clip.h"
#include "platform/text/Text.h"

/// What plays when the shop or the atelier reaches a new level, around its middle. Its sentence,
/// "tfExplain", shows after 1.8 seconds, and the last frame stays.
class LevelupEffect {
 public:
  LevelupEffect() = delete;

  static Ref<Container> createShop() { return create("ui/level/effect_shoplevel.svg"); }
  static Ref<Container> createAtelier() { return create("ui/level/effect_atelierlevel.svg"); }

 private:
  static Ref<Container> create(const char* file) {
    auto effect = Art::make(file);
    Clip* content = effect->find<Clip>("content").get();
    Node* sentence = content->find("tfExplain").get();
    int steps = content->totalFrames() - 1;
    auto show = [=](double done) {
      content->gotoAndStop(1 + int(done * steps));
      sentence->setVisible(content->currentFrame() >= 44);
    };
    show(0);
    Tween::run(content, steps / 24., show);
    return effect;
  }
};
