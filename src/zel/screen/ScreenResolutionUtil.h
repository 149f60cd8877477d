#pragma once

#include <QRectF>
#include <QString>
#include <functional>

class Node;
class Scene;

/// What the device's screen shows of the stage. The stage is 960 wide and starts at 0; a wider
/// screen also shows what lies left of that and right of 960, up to 1296 in all.
class ScreenResolutionUtil {
 public:
  ScreenResolutionUtil() = delete;

  /// What can be used of the screen, in its pixels, held sideways.
  static QRectF getFullScreenRect();
  /// All that shows, and all but the navigation bar.
  static QRectF getStageScreenRect();
  static QRectF getMainScreenRect();
  /// How much more than the stage shows at each side; 0 on screens that aren't wider.
  static double sideMargin() { return -getStageScreenRect().x(); }
  /// For whatever goes by what shows of the stage: lays it out now, when the part comes to the
  /// stage, and whenever the window gets another shape meanwhile.
  static void keepFitted(Node& part, std::function<void()> layOut);
  /// Moves a part that was laid out for the bare stage by its share of that margin: 1 keeps it to
  /// the right edge, -1 to the left one.
  static void keepToEdge(Node& part, double share);
  /// What a dark layer has to cover: all that shows, and never less than the stage. Narrow screens
  /// show the whole stage too, only smaller.
  static QRectF getCoverRect();

  /// No room for the navigation bar beside the 960.
  static bool isNarrowScreen();
  static double globalTabX();
  /// Scenes that neither keep the bar on narrow screens nor draw into the margins stand in the
  /// middle of what the bar leaves.
  static double getSceneX(const Scene& scene);

  // The room is as wide as the widest screen without the bar; others scroll it between these.
  static QRectF getFullRoomSize();
  static bool enableScroll();
  static int minRoomX();
  static int maxRoomX();
  /// What shows of the room, in its own units.
  static QRectF getRoomRect(bool noTab);

  /// Covers what lies outside the screen rectangle, in black.
  static void fillBlackOutScreen();
  /// Writes these facts to the log.
  static void dumpStageScreenRect(const QString& message);
};
