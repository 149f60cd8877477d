#pragma once

#include "async/Future.h"

class Pixels;

/// Saves pictures of the game to the device's photo library, and tells the player how that went.
class CameraRollUtil {
 public:
  CameraRollUtil() = delete;

  /// The future settles in every case, so that the screen may take touches again.
  static Future<> save(const Ref<Pixels>& picture);
};
