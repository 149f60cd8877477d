#pragma once

#include "platform/art/Art.h"
#include "platform/clip/Loader.h"

/// What stands in a room in place of something that couldn't be loaded.
class ErrorPicture {
 public:
  ErrorPicture() = delete;

  /// Complete at once, so that it can be baked.
  static Ref<Loader> create() { return Loader::showing(Art::load("etc/loading_image_error.svg")); }
  /// For somebody: the creature without clothes.
  static Ref<Loader> creature() { return Loader::showing(Art::load("chara/pomul.svg")); }
};
