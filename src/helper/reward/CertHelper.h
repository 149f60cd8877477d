#pragma once

#include "model/player/PlayerSettings.h"
#include "model/reward/CertInfo.h"

/// What the lists of certificates show.
class CertHelper {
 public:
  CertHelper() = delete;

  /// How much is left to do, such as "残り3個"; with `showAchieved` "達成済み" when nothing is.
  /// Without the counter, deeds aren't told.
  static QString getRestText(const CertInfo& cert, bool showAchieved,
                             const std::optional<Counter>& counter = {});
};
