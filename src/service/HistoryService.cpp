#include "service/HistoryService.h"

#include "model/history/HistoryKinds.h"
#include "service/Paging.h"

Future<HistoryService::Entries> HistoryService::page(const QString& after, int limit) {
  using Unread = std::vector<QJsonValue>;
  return ask<Unread>("getHistories", after, limit).apply([this](const Unread& page) {
    Entries entries;
    for (const QJsonValue& json : page) {
      if (Ref<History> entry = History::parse(json)) entries.push_back(entry);
    }
    *lastKeyString_ = keyAfter(entries, &History::keyString);
    std::erase_if(entries,
                  [](const auto& entry) { return classOf<HistoryHidden>().isInstance(entry); });
    return entries;
  });
}
