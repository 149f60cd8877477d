#pragma once

#include "zel/ui/touch/TouchArea.h"

/// Gives each touch to the registered area of highest priority under the finger.
class TouchManager {
 public:
  TouchManager() = delete;

  /// Areas of this priority outlive changes of scene.
  static constexpr int BANNER_PRIORITY = 99999999;

  /// Adding an area twice needs two removals.
  static void addArea(const Ref<TouchArea>& area);
  static void removeArea(const Ref<TouchArea>& area);
  static bool hasArea(const Ref<TouchArea>& area);
  /// What a change of scene does: all go but those of the banner and those that are always touched.
  static void removeAllArea();

  /// The game has moved on the stage, and the areas follow. Those that are always touched stay.
  static void setOffset(double x, double y);

  /// The owner of the area that was touched last, for error reports; "StageTouch" when there was
  /// none.
  static const QString& lastTouchInfo();
};
