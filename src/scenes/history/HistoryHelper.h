#pragma once

#include "model/history/History.h"
#include "platform/base/Value.h"

/// What the history's page needs to know of an entry.
class HistoryHelper {
 public:
  HistoryHelper() = delete;

  /// The players whose names its texts need.
  static std::vector<QString> relationUserId(const History& history);
  /// Its row of the list.
  static Value createHistoryListData(const History& history);
  /// What has changed, such as "所持T:120(-30)　"; empty when nothing has that the player counts.
  static QString createText(const History& history, const ChangeValues& changeValues);
};
