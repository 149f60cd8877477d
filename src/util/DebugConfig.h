#pragma once

/// Switches of development builds. Builds for players leave them as they are.
class DebugConfig {
 public:
  DebugConfig() = delete;

  static inline bool isDevelopment = false;
  /// Nothing shows that would disturb a film of the game.
  static inline bool recordingMode = false;
  /// The game is being played through for a test, without popups between the screens.
  static inline bool isTestPlay = false;
  static inline bool skipFourKoma = false;
};
