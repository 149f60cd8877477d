#pragma once

#include <QString>

/// The network's two units of one mediation pattern, from the settings file.
struct AdmobUnitIds {
  static constexpr auto PATTERN_ALL = "all";
  static constexpr auto PATTERN_BLOCKABLE = "blockable";
  static constexpr auto PATTERN_ADMOB_ONLY = "admobOnly";

  QString interstitial, reward;

  /// For this system. Development builds get the test units, whatever the pattern.
  static AdmobUnitIds getByPattern(const QString& pattern);
};
