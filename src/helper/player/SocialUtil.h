#pragma once

#include "model/DebugConfig.h"
#include "model/player/UserData.h"
#include "zel/time/GameClock.h"

/// What holds between players.
class SocialUtil {
 public:
  SocialUtil() = delete;

  /// Whoever has been away for 14 days gets no presents, but in development.
  static bool enableSendPresent(const UserData& target) {
    constexpr qint64 AwayMs = 14 * 86'400'000LL;
    return DebugConfig::isDevelopment || !target.accessed.isValid() ||
           target.accessed.msecsTo(GameClock::now()) < AwayMs;
  }
};
