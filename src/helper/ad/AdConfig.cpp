/*
 * Turns text settings into typed switches and answers whether interstitials and reward videos are
 * on. Android always gets yes; elsewhere the switch must be on and the running version must not be
 * the one named as disabled.
 */
#include "helper/ad/AdConfig.h"

#include "zel/util/NativeApplicationUtil.h"
#include "zel/util/OsUtil.h"

void AdConfig::initialize(const std::map<QString, QString>& optional) {
  auto set = [&](const char* key, auto& value) {
    auto found = optional.find(key);
    if (found == optional.end()) return;
    using Type = std::remove_reference_t<decltype(value)>;
    if constexpr (std::is_same_v<Type, bool>) {
      // Only the exact text "true" switches on; "1" or "TRUE" switches off.
      value = found->second == "true";
    } else if constexpr (std::is_same_v<Type, int>) {
      double number = found->second.toDouble();
      // The range is checked because casting a double that doesn't fit an int is undefined. "45.9"
      // gives 45, while "abc" and "3000000000" give 0.
      value = std::abs(number) <= std::numeric_limits<int>::max() ? static_cast<int>(number) : 0;
    } else {
      value = found->second;
    }
  };
  set("enabledInterstitialAd", interstitial);
  set("disabledInterstitialVersion", disabledInterstitialVersion);
  set("enabledInsentive", insentive);
  set("disabledInsentiveVersion", disabledInsentiveVersion);
  set("enablePetitBadge", enablePetitBadge);
  set("enableSozaiShopAdVideo", enableSozaiShopAdVideo);
  set("infoFromOther", infoFromOther);
  set("infoAlternativeUrl", infoAlternativeUrl);
  set("bannerAdHeightDp", maxHeightDp);
  set("selfBannerLifeTime", selfBannerLifeTime);
  set("needWideTestAppVersion", needWideTestAppVersion);
}

bool AdConfig::enabledInterstitialAd() {
  if (OsUtil::isAndroid()) return true;
  return interstitial && disabledInterstitialVersion != NativeApplicationUtil::versionNumber();
}

bool AdConfig::enabledInsentive() {
  if (OsUtil::isAndroid()) return true;
  return insentive && disabledInsentiveVersion != NativeApplicationUtil::versionNumber();
}
