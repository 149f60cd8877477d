#pragma once

#include <QDateTime>

#include "async/Future.h"

/// Moves the server's clock and the game's, and boots anew, so that all that depends on the date is
/// worked out again. Each day that is skipped in all brings 10 K-money. A move that the server
/// refuses is shown, and changes nothing.
class DebugTimeHelper {
 public:
  DebugTimeHelper() = delete;

  // Both bring the new date. Time that is skipped without the bonus counts for a later one.
  static Future<QDateTime> addDate(int addHour, int addMin, bool noKmoneyBonus = false);
  static Future<QDateTime> setDate(const QDateTime& date, int addMillis = 0,
                                   bool noKmoneyBonus = false);
};
