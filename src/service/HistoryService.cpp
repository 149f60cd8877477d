/*
 * Fetches a page of history, turns its JSON into entries and moves the cursor on for the next one.
 */
#include "service/HistoryService.h"

#include "model/history/HistoryKinds.h"

Future<HistoryService::Entries> HistoryService::page(const QString& after, int limit) {
  using Unread = std::vector<QJsonValue>;
  return ask<Unread>("getHistories", after, limit)
      .apply([this, request = cursor_->ask()](const Unread& page) {
        Entries entries;
        for (const QJsonValue& json : page) {
          if (Ref<History> entry = History::parse(json)) entries.push_back(entry);
        }
        // The cursor moves while hidden entries are still in the list, so a page that ends in one,
        // or holds nothing else, doesn't stop the paging.
        cursor_->move(request, keyAfter(entries, &History::keyString));
        std::erase_if(entries,
                      [](const auto& entry) { return classOf<HistoryHidden>().isInstance(entry); });
        return entries;
      });
}
