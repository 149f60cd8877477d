#pragma once

#include "model/history/History.h"

/// What the history's page needs to know of an entry.
// To come: its row, and the players whom it names.
class HistoryHelper {
 public:
  HistoryHelper() = delete;

  /// What has changed, such as "所持T:120(-30)　"; empty when nothing has that the player counts.
  static QString createText(const History& history, const ChangeValues& changeValues);
};
