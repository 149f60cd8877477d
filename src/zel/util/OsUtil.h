#pragma once

#include <QString>

/// Which system the game runs on, read from the system's own description of itself.
class OsUtil {
 public:
  OsUtil() = delete;

  static bool isAndroid() { return says("Linux"); }
  static bool isIphone() { return says("iPhone"); }
  static bool isIpod() { return says("iPod"); }
  static bool isIpad() { return says("iPad"); }
  static bool isIos() { return isIphone() || isIpod() || isIpad(); }
  /// Neither phone system: the desktop.
  static bool isEmulator() { return !isAndroid() && !isIos(); }
  static QString osName();

  /// Not a number when the system doesn't say.
  static double iOsVersion();
  /// The major version; -1 when it can't be read.
  static double androidVersion();

  // Generations of small devices.
  static bool isIPhone3GS() { return says("iPhone2"); }
  static bool isIPhone4() { return says("iPhone3"); }
  static bool isIPhone4S() { return says("iPhone4"); }
  static bool isIPhone5() { return says("iPhone5"); }
  static bool isIpod3G() { return says("iPod touch 3G") || says("iPod3"); }
  static bool isIpod4G() { return says("iPod touch 4G") || says("iPod4"); }
  static bool isIpod5G() { return says("iPod touch 5G") || says("iPod5"); }

  /// A standard ad banner leaves room beside it.
  static bool isAndroidTablet();
  static bool isTablet() { return isIpad() || isAndroidTablet(); }

 private:
  static bool says(const char* word);
};
