#pragma once

/// Actor priorities that more than one class must know. Higher ones step first.
struct Priority {
  static constexpr int DIRECTOR_SPRITE = 100000000;  // a new scene comes before everything else
  static constexpr int ROOM_MODE_MONITOR = 10000;
  static constexpr int CHARA_MOVIECLIP_OBSERVER = -1000;
};
