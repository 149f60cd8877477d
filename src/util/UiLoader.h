#pragma once

/// Pictures of the screens that come from the server.
class UiLoader {
 public:
  UiLoader() = delete;

  /// The banner in the player's room, ahead of time. None is out yet.
  static void preloadMyRoomBanner() {}
};
