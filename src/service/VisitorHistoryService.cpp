#include "service/VisitorHistoryService.h"

#include "service/Paging.h"

Future<VisitorHistoryService::Visits> VisitorHistoryService::page(const QString& after, int limit) {
  return ask<Visits>("getVisitorHistories", after, limit).apply([this](const Visits& visits) {
    *lastKeyString_ = keyAfter(visits, &VisitorHistory::keyString);
  });
}
