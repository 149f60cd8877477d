#pragma once

#include "async/Future.h"

class Bitmap;

/// A still picture of the player's party room, 498 × 372. It is kept until the room looks
/// otherwise; each caller gets a node of his own for it. After a failure the next call tries again.
class ValentinePartyRoomImage {
 public:
  ValentinePartyRoomImage() = delete;

  static Future<Ref<Bitmap>> getImage();
};
