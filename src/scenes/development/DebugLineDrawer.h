#pragma once

/// Guide lines across the whole screen, above the game.
class DebugLineDrawer {
 public:
  DebugLineDrawer() = delete;

  static void drawHorizontalLine(double y, unsigned color = 0xFF0000, double thickness = 1);
  static void drawHorizontalLineByRoomContainerY(double roomY, unsigned color = 0xFF0000,
                                                 double thickness = 1);
  static void clearLines();
};
