#pragma once

#include "zel/ui/touch/TouchArea.h"

class Node;

/// Every touch of the game goes through here. One finger at a time is followed: the registered area
/// of highest priority under it hears of the touch from beginning to end, and among equals the one
/// that is drawn in front; none of them lies behind a pane that covers the screen. A touch on no
/// area is a tap on the stage, which talk, room modes and scripts wait for.
///
/// A tap is meant for what the player has seen. A quick second one goes where the first one went,
/// or to nobody, and what has only just covered the screen takes none at all. Neither does a screen
/// that has only just come, while what lies above all screens was there before.
///
/// Native controls (text inputs, web pages, scrolling lists) need the system's pointer events,
/// which are off unless a screen asks for them. The three switches are plain values: whoever
/// changes one for a while does it through a `TouchGuard`, which puts it back.
class TouchManager {
 public:
  TouchManager() = delete;

  /// How far outside of its area a finger may go without losing it.
  static constexpr double MAX_DRAG_DIST = 50;

  /// Begins to listen to the stage. The director does it once its layers are there.
  static void initialize();

  /// Adding an area twice needs two removals.
  static void addArea(const Ref<TouchArea>& area);
  static void removeArea(const Ref<TouchArea>& area);
  static bool hasArea(const Ref<TouchArea>& area);
  /// A part that is about to go takes no touches any more, but for those that are always touched.
  static void removeAreasIn(const Node& part);
  /// Moves a part, and with it all in it that takes touches.
  static void move(Node& part, QPointF to);
  /// For what has moved in another way.
  static void moveAreas(Node& part, QPointF by);
  /// The area that would get a touch there, or null.
  static Ref<TouchArea> areaAt(QPointF place);
  /// The player has had the time to see what lies there, and a press would count.
  static bool isSeen(QPointF place);

  /// A tap anywhere that no area took. Each listener removes itself alone.
  static inline Signal<> sigDown, sigUp;

  /// Off: only areas that are always touched still work, and touches on others are stage taps.
  static bool enableTouchArea();
  static void setEnableTouchArea(bool enable);
  /// Off: touches on no area are told to nobody.
  static inline bool enableStageTouchSignal = true;
  /// On: touches also reach the tree as pointer events. Touch areas keep working.
  static bool enableMouseEvent();
  static void setEnableMouseEvent(bool enable);

  /// The game has moved on the stage, and the areas follow. Those that are always touched stay.
  static void setOffset(double x, double y);

  /// The owner of the area that was touched last, for error reports; "StageTouch" when there was
  /// none.
  static const QString& lastTouchInfo();

  /// Set before the start, it shows all areas in colours.
  static inline bool development = false;
  static void dump();
};
