#pragma once

#include <QString>

/// The switches of advertising that come with the platform's record of the game.
class AdConfig {
 public:
  AdConfig() = delete;

  /// The player can watch a video for a reward.
  static bool enabledInsentive() { return insentive; }
  static inline bool insentive = false;

  /// Another page in place of the news.
  static inline bool infoFromOther = false;
  static inline QString infoAlternativeUrl;
};
