/*
 * Answers questions about the system by searching the device's description of itself, and parses
 * version numbers out of its texts.
 */
#include "zel/util/OsUtil.h"

#include <QRegularExpression>
#include <limits>

#include "platform/device/Device.h"
#include "zel/util/ScreenUtil.h"

bool OsUtil::says(const char* word) {
  return Device::get().system.contains(QLatin1String(word));
}

QString OsUtil::osName() {
  if (isIos()) return "iOS";
  return isAndroid() ? "Android" : "etc";
}

double OsUtil::iOsVersion() {
  static const QRegularExpression number("^\\d+(\\.\\d+)?");
  // The third word holds the number: "iPhone OS 17.0 iPhone14,5" gives 17.
  auto match = number.match(Device::get().system.section(' ', 2, 2));
  return match.hasMatch() ? match.captured().toDouble() : std::numeric_limits<double>::quiet_NaN();
}

double OsUtil::androidVersion() {
  QString major = Device::get().version.section('.', 0, 0).trimmed();
  // An empty version counts as readable and gives 0, not -1.
  bool good = major.isEmpty();
  double version = good ? 0 : major.toDouble(&good);
  if (good) return version;
  qDebug().noquote() << "Error parsing version: Invalid version format: " + major;
  return -1;
}

bool OsUtil::isAndroidTablet() {
  constexpr double bannerWidth = 320;
  return isAndroid() && 640 * ScreenUtil::scaleFactor() / bannerWidth >= 1.15;
}
