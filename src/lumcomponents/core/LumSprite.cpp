#include "lumcomponents/core/LumSprite.h"

void LumSprite::setUp() {
  MSprite::setUp();
  if (Container* parent = std::exchange(firstParent_, nullptr)) {
    parent->addChildAt(Ref(this), liesBeneathSiblings() ? 0 : parent->numChildren());
  }
}

void LumSprite::destructor() {
  destroyed_ = true;
  // Not those of its children: a picture that a screen has put in may be shown elsewhere next.
  Node::dropCallbacks();
}

Shape& LumSprite::graphics() {
  if (!graphics_) graphics_ = make<Shape>();
  changed();
  return *graphics_;
}

void LumSprite::clearGraphics() {
  if (std::exchange(graphics_, nullptr)) changed();
}
