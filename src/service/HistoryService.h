#pragma once

#include "model/history/History.h"
#include "service/AbstractService.h"
#include "service/Paging.h"

/// What the player has done, the latest first, page by page. Entries that are hidden or can't be
/// read are left out, so a page may be short, or empty, though more follow.
class HistoryService : public AbstractService {
 public:
  using Entries = std::vector<Ref<History>>;

  QString name() const override { return "history"; }

  Future<Entries> getHistories(int limit = 20) { return page({}, limit); }
  Future<Entries> nextHistories(int limit = 20) { return page(cursor_->next(), limit); }
  bool hasNext() const { return !cursor_->next().isNull(); }

 private:
  Future<Entries> page(const QString& after, int limit);

  PerPlayer<PageCursor> cursor_;
};
