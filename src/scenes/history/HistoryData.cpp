/*
 * Loads history pages from the services and holds each back until the players named in it have
 * been looked up. Both kinds of page collect user ids from their entries and pass them with the
 * page to afterLoading.
 */
#include "scenes/history/HistoryData.h"

#include "scenes/history/HistoryHelper.h"
#include "service/HistoryService.h"
#include "service/Services.h"
#include "service/VisitorHistoryService.h"
#include "service/social/UserDataCache.h"

Future<ValueList> PagesWithUsers::afterLoading(const std::vector<QString>& userIds,
                                               const ValueList& page) {
  // A page that names nobody needs no request.
  if (userIds.empty()) return Futures::success(page);
  Completer<ValueList> loaded;
  auto handOn = [loaded, page]() mutable { loaded.complete(page); };
  // Success and failure both hand on the page, so a failed lookup costs only the names, not the
  // history.
  UserDataCache::loadUsers(userIds, /*light=*/true).then(this, handOn, handOn);
  return loaded.future();
}

Future<ValueList> HistoryData::fetch(bool first) {
  // Beyond its last entry the service would begin again with the latest.
  if (!first && !$history().hasNext()) return Futures::success(ValueList());
  auto call =
      first ? $history().getHistories(lengthPerPage()) : $history().nextHistories(lengthPerPage());
  return call.chain(this, [this](const HistoryService::Entries& entries) {
    // An empty page with more behind it would look like the end, so the next one is fetched until
    // entries appear or the service runs out.
    if (entries.empty() && $history().hasNext()) return fetch(false);  // all were hidden
    std::vector<QString> userIds;
    for (const auto& entry : entries) {
      std::ranges::copy(HistoryHelper::relationUserId(*entry), std::back_inserter(userIds));
    }
    return afterLoading(userIds, ValueList(entries.begin(), entries.end()));
  });
}

Future<ValueList> VisitorHistoryData::fetchData() {
  // Existing data means that a later page is wanted; without it the visits are read from the
  // start.
  auto call = getCurrentData() ? $visitorHistory().nextHistories(lengthPerPage())
                               : $visitorHistory().getVisitorHistories(lengthPerPage());
  return call.chain(this, [this](const VisitorHistoryService::Visits& visits) {
    std::vector<QString> userIds;
    for (const auto& visit : visits) userIds.push_back(visit->visitorId);
    return afterLoading(userIds, ValueList(visits.begin(), visits.end()));
  });
}
