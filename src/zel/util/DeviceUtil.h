#pragma once

#include <QString>

/// The device's names, for logs, error reports and the list of a player's devices.
class DeviceUtil {
 public:
  DeviceUtil() = delete;

  /// Model and system version.
  static QString getName();
  static QString getAndroidOsVersion();
  static QString getSimpleName();
};
