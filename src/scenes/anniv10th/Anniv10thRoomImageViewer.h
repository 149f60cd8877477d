#pragma once

#include "zel/core/ActorSprite.h"

class Pixels;

/// A strip of room photos that moves slowly to the left for as long as it is on the stage. It holds
/// only those that show or are about to.
class Anniv10thRoomImageViewer : public ActorSprite {
 public:
  static constexpr double IMAGE_HEIGHT = 320, IMAGE_Y = 40, IMAGE_SPACING = 32;
  static constexpr double SCROLL_SPEED = 30;  // pixels a second, and at least one a frame

 protected:
  void setUp() override;

 private:
  void addNextImage();
  void place(const Ref<Pixels>& photo);
  double nextX() const;
  void scroll(double delta);

  bool isAdding_ = false, isMoving_ = false;
};
