#pragma once

#include "model/social/VisitorHistory.h"
#include "service/AbstractService.h"
#include "service/Paging.h"

/// Who has visited the player's room, the latest first, page by page.
class VisitorHistoryService : public AbstractService {
 public:
  using Visits = std::vector<Ref<VisitorHistory>>;

  QString name() const override { return "visitorHistory"; }

  Future<Visits> getVisitorHistories(int limit = 20) { return page({}, limit); }
  Future<Visits> nextHistories(int limit = 20) { return page(cursor_->next(), limit); }
  /// False before the first page and after an empty one.
  bool hasNext() const { return !cursor_->next().isNull(); }

 private:
  Future<Visits> page(const QString& after, int limit);

  PerPlayer<PageCursor> cursor_;
};
