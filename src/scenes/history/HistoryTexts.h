#pragma once

#include "model/history/History.h"

/// Puts an entry of the action history into words. Other players have their names once
/// `UserDataCache` knows them; what the master tables lack is "不明" with its id. Names are
/// players' own words: show the texts as they are.
class HistoryTexts {
 public:
  HistoryTexts() = delete;

  /// One line that says what happened; empty for a kind that the game doesn't know.
  static QString explain(const History& history);
  /// What it changed, with whom, and what else there is to tell. It may have several lines.
  static QString changeValuesText(const History& history);
};
