/*
 * Picks the device's names by its system, with fixed texts where the system or its properties
 * don't tell.
 */
#include "zel/util/DeviceUtil.h"

#include "platform/device/CheckAndroidProp.h"
#include "platform/device/Device.h"
#include "zel/util/OsUtil.h"

namespace {
const CheckAndroidProp& build() {
  // Read from the device on the first call and kept, so later changes to its properties aren't
  // seen.
  static const CheckAndroidProp properties(Device::get().buildProperties);
  return properties;
}
}  // namespace

QString DeviceUtil::getName() {
  if (OsUtil::isIos()) return Device::get().system;
  if (!OsUtil::isAndroid()) return "unknown";
  // The fields are used after this check alone, here and in `getAndroidOsVersion`.
  if (!build().isSuccess) return "unknown android";
  return build().product_model + "  ver" + build().build_version_release;
}

QString DeviceUtil::getAndroidOsVersion() {
  return OsUtil::isAndroid() && build().isSuccess ? build().build_version_release : "unknown";
}

QString DeviceUtil::getSimpleName() {
  if (OsUtil::isAndroid()) return Device::get().model;
  if (OsUtil::isIpad()) return "iPad";
  if (OsUtil::isIpod()) return "iPod";
  return OsUtil::isIphone() ? "iPhone" : "unknown";
}
