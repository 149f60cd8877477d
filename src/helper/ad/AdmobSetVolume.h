#pragma once

#include <QString>

#include "platform/base/Signal.h"

/// The volume of video ads, and what the ads need to know of an Android system's settings.
class AdmobSetVolume {
 public:
  AdmobSetVolume() = delete;

  /// 0 is mute. Whatever plays an ad asks for the volume and follows the signal.
  static void setVolume(double volume);
  static double volume();
  static Signal<double>& sigVolume();

  /// Whether the system keeps the game from using data in the background. False off Android.
  static bool isBackgroundRestricted();
  static bool isIgnoringBatteryOptimizations();

  /// Opens one of the system's own screens by its action. False when it didn't open.
  static bool startActivity(const QString& action);
  static bool isAvailableActivity(const QString& action);
};
