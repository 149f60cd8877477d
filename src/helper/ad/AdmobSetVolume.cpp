/*
 * Keeps the volume for video ads and tells listeners of changes, and answers questions about
 * Android's settings, which are all false on other systems.
 */
#include "helper/ad/AdmobSetVolume.h"

#include "platform/device/Device.h"
#include "zel/util/OsUtil.h"

namespace {
PerProgram<double> current = 1;
}

void AdmobSetVolume::setVolume(double volume) {
  // Stored before the signal, so a listener that calls `volume` gets the new value.
  current = volume;
  sigVolume().dispatch(volume);
}
double AdmobSetVolume::volume() {
  return current;
}
Signal<double>& AdmobSetVolume::sigVolume() {
  static Signal<double> signal;
  return signal;
}

bool AdmobSetVolume::isBackgroundRestricted() {
  return OsUtil::isAndroid() && Device::get().backgroundRestricted;
}
bool AdmobSetVolume::isIgnoringBatteryOptimizations() {
  return OsUtil::isAndroid() && Device::get().ignoringBatteryOptimizations;
}

// An action the device doesn't list is never tried, so this is false off Android.
bool AdmobSetVolume::startActivity(const QString& action) {
  return isAvailableActivity(action) &&
         Device::openAddress("intent:#Intent;action=" + action + ";end");
}
bool AdmobSetVolume::isAvailableActivity(const QString& action) {
  return OsUtil::isAndroid() && Device::get().activities.contains(action);
}
