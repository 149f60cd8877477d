#pragma once

#include "zel/loader/SoundLoader.h"

/// The anniversary's music. It is asked for once, whatever comes of that.
class Anniv10thSoundLoader {
 public:
  Anniv10thSoundLoader() = delete;

  static Future<Ref<Sound>> load() {
    static const auto* music =
        new Future(SoundLoader::loadByPath("/item/bgm/pomul_10anniversary2.mp3"));
    return *music;
  }
};
