/*
 * Looks up the interstitial and reward units for a pattern and the running system.
 */
#include "helper/ad/AdmobUnitIds.h"

#include "model/DebugConfig.h"
#include "util/TamveloSetting.h"
#include "zel/util/OsUtil.h"

AdmobUnitIds AdmobUnitIds::getByPattern(const QString& pattern) {
  // "all" becomes "all_android" or "all_ios"; a development build uses "dev_android" or "dev_ios".
  QString key =
      (DebugConfig::isDevelopment ? "dev" : pattern) + (OsUtil::isAndroid() ? "_android" : "_ios");
  const TamveloSetting& setting = TamveloSetting::current();
  return {setting.admobInterstitialIds.value(key), setting.admobRewardIds.value(key)};
}
