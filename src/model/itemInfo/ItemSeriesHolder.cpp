#include "model/itemInfo/ItemSeriesHolder.h"

#include <algorithm>
#include <unordered_map>

#include "model/ItemInfoManager.h"
#include "model/ItemOwner.h"

ItemSeriesHolder& ItemSeriesHolder::instance() {
  static ItemSeriesHolder only;
  return only;
}

void ItemSeriesHolder::setUp() {
  data.clear();
  std::unordered_map<QString, ItemSeries*> known;
  for (const auto& [id, info] : ItemInfoManager::current()->itemInfoMap) {
    if (info->series.isEmpty()) continue;
    ItemSeries*& series = known[info->series];
    if (!series) {
      data.push_back(make<ItemSeries>(info->series, info->releaseDate, info->kind()));
      series = data.back().get();
    }
    series->addType(info->kind());
    bool isEarlier = info->releaseDate.isValid() && info->releaseDate < series->releaseDate;
    if (isEarlier || !series->releaseDate.isValid()) series->releaseDate = info->releaseDate;
    series->hasItem = series->hasItem || ItemOwner::viewer().getHaveItemNum(id) > 0;
  }
  std::stable_sort(data.begin(), data.end(),
                   [](const auto& a, const auto& b) { return a->releaseDate > b->releaseDate; });
  ready_ = true;
}

void ItemSeriesHolder::updateHasFlag(const QString& series) {
  auto found = std::find_if(data.begin(), data.end(),
                            [&](const Ref<ItemSeries>& known) { return known->name == series; });
  if (found != data.end()) (*found)->hasItem = true;
}
