#pragma once

#include "model/player/PerPlayer.h"

/// Where the player was when he last left a picker with tabs.
class PageRecord : public Object {
 public:
  explicit PageRecord(QString defaultTab) : activeTab(std::move(defaultTab)) {}

  QString activeTab;
  /// The last list stood as a keyword search had found it.
  bool ignoreSort = false;

  int curretPage() { return getPage(activeTab); }
  int getPage(const QString& tab) { return lastPages_[tab]; }
  void setPage(const QString& tab, int page) { lastPages_[tab] = page; }
  /// Every tab begins at its first page again.
  void reset() { lastPages_.clear(); }

 private:
  std::map<QString, int> lastPages_;
};

/// One record for each class of picker, until the game ends or another player signs in.
class PageRecordHolder {
 public:
  PageRecordHolder() = delete;

  static Ref<PageRecord> get(const QString& sceneKey, const QString& defaultTab) {
    static auto* records = new PerPlayer<std::map<QString, Ref<PageRecord>>>;
    Ref<PageRecord>& record = (**records)[sceneKey];
    if (!record) record = make<PageRecord>(defaultTab);
    return record;
  }
};
