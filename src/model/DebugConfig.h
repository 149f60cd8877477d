#pragma once

/// Switches for those who make the game. The players' program leaves them as they stand here, and
/// nothing in the game's screens changes one. `./play --development` starts the program that has
/// `isDevelopment` on, and with it `skipGreeting`, `skipAdMovie` and `skipFourKoma`; `--switch
/// NAME` sets the others there. Most take effect only together with `isDevelopment`.
class DebugConfig {
 public:
  DebugConfig() = delete;

  static inline bool isDevelopment = false;
  /// The game is being played through for a test, without popups between the screens.
  static inline bool isTestPlay = false;
  /// Outings and jobs end at once, and nothing keeps one waiting on the way to them.
  static bool rapidPlay() { return rapidPlay_ && isDevelopment; }
  static bool skipGreeting() { return skipGreeting_ && isDevelopment; }
  /// Nothing shows that would disturb a film of the game.
  static bool recordingMode() { return recordingMode_ && isDevelopment; }

  /// The player is one of the game's developers: `LocalLogUtil` turns it on at each boot.
  static inline bool enableDebugConsole = false;
  /// The boot tells of each of its steps.
  static inline bool bootMonitoring = false;
  /// Pictures of things are fetched anew each time.
  static inline bool resourceDevelopment = false;
  static inline bool isAdjustDecoItemPosition = false;
  /// Players of this build get new versions before the others do.
  static inline bool isWideTest = true;
  /// The game plays talk scripts for their authors, and nothing comes in between.
  static inline bool isDevelopScriptMode = false;
  static inline bool skipInfo = false;
  static inline bool skipFourKoma = false;
  static inline bool guestRoomTest = false;
  /// A pack is always due for its popup.
  static inline bool forcePackPopup = false;

  // Advertising.
  static inline bool skipAdMovie = false;
  static inline bool dummyAdMovie = false;
  static inline bool ignoreDisableAd = false;
  static inline bool AD_INTERSTITIAL_FORCED_NO_FILL = false;
  static inline bool disableNetworkSpeedCheck = false;

  /// For looking at pictures of things: they move, stay silent, and are fetched anew.
  static void initForItemDevelopment();

 private:
  friend class DevelopmentTools;

  static inline bool rapidPlay_ = false, skipGreeting_ = false, recordingMode_ = false;
};
