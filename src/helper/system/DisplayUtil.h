#pragma once

/// How the game shares an Android screen with the system's navigation bar, as the player has set
/// it. Elsewhere there is nothing to choose.
class DisplayUtil {
 public:
  DisplayUtil() = delete;

  static void changeDisplayByConfig();
  static void changeFullScreenDisplay();  // the bar stays
  static void changeImmersiveDisplay();   // it hides, and the screen is wider
  /// The system has thrown the picture away while the game was in the background.
  static void blackScreenHelper();
};
