#pragma once

#include <QString>

/// Which system the game runs on, read from the system's own description of itself.
class OsUtil {
 public:
  OsUtil() = delete;

  static bool isAndroid();
  static bool isIphone();
  static bool isIpod();
  static bool isIpad();
  static bool isIos() { return isIphone() || isIpod() || isIpad(); }
  /// Neither phone system: the desktop.
  static bool isEmulator() { return !isAndroid() && !isIos(); }
  static QString osName();

  /// Not a number when the system doesn't say.
  static double iOsVersion();
  /// The major version; -1 when it can't be read.
  static double androidVersion();
};
