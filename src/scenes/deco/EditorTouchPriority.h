#pragma once

/// The editor's controls, all above the placed pieces (`DecoTouchPriority`). A ground takes the
/// touches that miss its buttons, so that they don't reach the room.
struct EditorTouchPriority {
  static constexpr int GROUND = 999, BUTTON = 1000, FOLD_BUTTON = 1001;
  static constexpr int BALLOON_GROUND = 1010, BALLOON_BUTTON = 1020;
  static constexpr int TOP_BUTTON = 3000, OPACITY_BUTTON = 3100;
  static constexpr int LAYER_CHECK = 100000;
};
