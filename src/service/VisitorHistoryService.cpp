/*
 * Fetches a page of visits, then moves the cursor on, from which `nextHistories` asks for more.
 */
#include "service/VisitorHistoryService.h"

Future<VisitorHistoryService::Visits> VisitorHistoryService::page(const QString& after, int limit) {
  return ask<Visits>("getVisitorHistories", after, limit)
      .apply([this, request = cursor_->ask()](const Visits& visits) {
        cursor_->move(request, keyAfter(visits, &VisitorHistory::keyString));
      });
}
