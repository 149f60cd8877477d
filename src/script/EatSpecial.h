#pragma once

#include "platform/clip/Clip.h"
#include "zel/core/ActorSprite.h"

/// The creature sits down and eats something special, piece by piece. It is what the package's
/// "etc/eat_special" holds, and stands in for the creature meanwhile, on its feet.
class EatSpecial : public ActorSprite {
 public:
  /// The eating itself, which the sounds "special_eat" follow.
  Ref<Clip> body() const { return find<Clip>("body"); }
  /// From the beginning.
  void initClip() { body()->gotoAndPlay(1); }
  /// Up to ten pieces of food, each drawn around its middle.
  void setParts(std::vector<Ref<Node>> parts) { parts_ = std::move(parts); }

 private:
  void update(double delta) override;

  std::vector<Ref<Node>> parts_;
};
