#pragma once

#include "model/history/History.h"
#include "service/AbstractService.h"

/// What the player has done, the latest first, page by page. Entries that are hidden or can't be
/// read are left out, so a page may be short, or empty, though more follow.
class HistoryService : public AbstractService {
 public:
  using Entries = std::vector<Ref<History>>;

  QString name() const override { return "history"; }

  Future<Entries> getHistories(int limit = 20) { return page({}, limit); }
  Future<Entries> nextHistories(int limit = 20) { return page(*lastKeyString_, limit); }
  bool hasNext() const { return !lastKeyString_->isNull(); }

 private:
  Future<Entries> page(const QString& after, int limit);

  PerPlayer<QString> lastKeyString_;
};
