#pragma once

#include <QString>

/// How the game writes numbers and times for the player.
class DisplayStringUtil {
 public:
  DisplayStringUtil() = delete;

  /// Whole minutes as "2時間5分"; a part that is 0 is left out.
  static QString time(int minutes) {
    int hours = minutes / 60, rest = minutes % 60;
    if (hours == 0 && rest == 0) return "0分";
    return (hours > 0 ? QString::number(hours) + "時間" : QString()) +
           (rest > 0 ? QString::number(rest) + "分" : QString());
  }
};
