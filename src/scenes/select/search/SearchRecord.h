#pragma once

#include "model/itemInfo/ColorInfo.h"
#include "model/itemInfo/ItemSeries.h"
#include "model/player/PerPlayer.h"

enum class SearchMode : std::uint8_t { NONE, KEY_WORD, SERIES, COLOR };

/// The search in which the player left a picker, and in which it opens again.
class SearchRecord : public Object {
 public:
  SearchMode lastSearchMode = SearchMode::NONE;
  QString lastSearchWord;
  Ref<ItemSeries> lastSearchSeries;
  ColorInfo lastSearchColor;
  int lastPage = 0;
};

/// One record for each class of picker, until the game ends or another player signs in.
class SearchRecordHolder {
 public:
  SearchRecordHolder() = delete;

  static Ref<SearchRecord> get(const QString& sceneKey) {
    static auto* records = new PerPlayer<std::map<QString, Ref<SearchRecord>>>;
    Ref<SearchRecord>& record = (**records)[sceneKey];
    if (!record) record = make<SearchRecord>();
    return record;
  }
};
