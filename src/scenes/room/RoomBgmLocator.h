#pragma once

#include "zel/sound/XSound.h"

/// The music of the room on screen. Rooms whose track is here don't load it again.
class RoomBgmLocator {
 public:
  RoomBgmLocator() = delete;

  static const Ref<XSound>& bgm() { return slot(); }
  static void setBgm(Ref<XSound> sound) { slot() = std::move(sound); }
  static void disposeBgm() {
    if (auto sound = std::exchange(slot(), nullptr)) sound->dispose();
  }

 private:
  static Ref<XSound>& slot() {
    static auto* sound = new PerProgram<Ref<XSound>>;
    return *sound;
  }
};
