#pragma once

#include <QString>
#include <map>

/// The switches of advertising. They come with the platform's record of the game: first with the
/// one of the last run, then with the present one.
class AdConfig {
 public:
  AdConfig() = delete;

  /// What a map lacks stays as it is.
  static void initialize(const std::map<QString, QString>& optional);

  static bool enabledInterstitialAd();
  /// The player can watch a video for a reward. Offers and the first-run windows depend on it.
  static bool enabledInsentive();

  static inline PerProgram<bool> interstitial = false,
                                 insentive = false;  // but for the version and system
  static inline PerProgram<bool> enablePetitBadge = false;
  static inline PerProgram<bool> enableSozaiShopAdVideo = false;
  /// Another page in place of the news.
  static inline PerProgram<bool> infoFromOther = false;
  static inline PerProgram<QString> infoAlternativeUrl;
  static inline PerProgram<int> maxHeightDp = 40;         // of banners
  static inline PerProgram<int> selfBannerLifeTime = 45;  // seconds
  static inline PerProgram<int> needWideTestAppVersion = 0;

 private:
  static inline PerProgram<QString> disabledInterstitialVersion, disabledInsentiveVersion;
};
