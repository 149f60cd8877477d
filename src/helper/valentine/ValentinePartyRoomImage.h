#pragma once

#include "async/Future.h"

class Bitmap;

/// A still picture of the player's party room, 498 × 372.
// To come: keeping it until the room changes.
class ValentinePartyRoomImage {
 public:
  ValentinePartyRoomImage() = delete;

  static Future<Ref<Bitmap>> getImage();
};
