/*
 * Groups the current catalogue's items by series name and sorts the groups by date. setUp()
 * rebuilds the list and notes its catalogue, which isReady() compares with the current one.
 */
#include "model/itemInfo/ItemSeriesHolder.h"

#include <algorithm>
#include <unordered_map>

ItemSeriesHolder& ItemSeriesHolder::instance() {
  static ItemSeriesHolder only;
  return only;
}

void ItemSeriesHolder::setUp() {
  std::vector<Ref<ItemSeries>>& all = data();
  all.clear();
  std::unordered_map<QString, ItemSeries*> known;
  for (const auto& [id, info] : ItemInfoManager::current()->itemInfoMap) {
    if (info->series.isEmpty()) continue;
    // A reference into the map, so the assignment below also records the new series for later
    // items.
    ItemSeries*& series = known[info->series];
    if (!series) {
      all.push_back(make<ItemSeries>(info->series, info->releaseDate, info->kind()));
      series = all.back().get();
    }
    series->addType(info->kind());
    // The earliest valid date wins: 2020 followed by 2018 gives 2018. An invalid date is replaced
    // by the next item's.
    bool isEarlier = info->releaseDate.isValid() && info->releaseDate < series->releaseDate;
    if (isEarlier || !series->releaseDate.isValid()) series->releaseDate = info->releaseDate;
  }
  std::stable_sort(all.begin(), all.end(),
                   [](const auto& a, const auto& b) { return a->releaseDate > b->releaseDate; });
  *catalogue_ = ItemInfoManager::current();
}

bool ItemSeriesHolder::isReady() const {
  return catalogue_->lock() == ItemInfoManager::current();
}
