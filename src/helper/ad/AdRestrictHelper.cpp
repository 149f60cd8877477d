/*
 * Answers whether an ad id is switched off, from the fetched device list and the player's own
 * list.
 */
#include "helper/ad/AdRestrictHelper.h"

#include "async/Futures.h"
#include "model/DebugConfig.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "platform/device/Device.h"
#include "platform/net/Servers.h"
#include "zel/util/OsUtil.h"

void AdRestrictHelper::loadDeviceDisableAd() {
  auto take = [](const Value& file) {
    // Both lists add to the ids already known; a missing or malformed one is skipped.
    for (const Value& ids : {file[Device::get().model], file["all"]}) {
      if (!ids.isList()) continue;
      for (const Value& id : ids.toList()) {
        if (id.isText() && !deviceDisableAds.contains(id.toText())) deviceDisableAds << id.toText();
      }
    }
  };
  Futures::loadJson(Servers::contentBucket() + "/disable_ad2.json").then(app(), take, [] {});
}

bool AdRestrictHelper::isDisableAd(const QString& disableAdId) {
  if (DebugConfig::isDevelopment && DebugConfig::ignoreDisableAd) return false;
  if (deviceDisableAds.contains(disableAdId)) return true;
  // The order matters: the debug switch overrules both lists, and an emulator obeys the device
  // list but not the player's.
  if (OsUtil::isEmulator()) return false;
  const DisableAds& lists = UserData::viewer()->disableAds;
  return std::ranges::count(OsUtil::isAndroid() ? lists.android : lists.ios, disableAdId) > 0;
}
