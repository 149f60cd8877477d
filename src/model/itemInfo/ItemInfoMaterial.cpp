/*
 * Picks and sorts a material's museum steps. Both methods return new lists of the same shared
 * steps and leave `bonus` as it is.
 */
#include "model/itemInfo/ItemInfoMaterial.h"

#include <algorithm>

std::vector<Ref<MuseumBonus>> ItemInfoMaterial::getBonusByIds(const std::vector<int>& ids) const {
  std::vector<Ref<MuseumBonus>> found;
  for (const Ref<MuseumBonus>& step : bonus) {
    if (std::find(ids.begin(), ids.end(), step->id) != ids.end()) found.push_back(step);
  }
  return found;
}

std::vector<Ref<MuseumBonus>> ItemInfoMaterial::sortedBonus() const {
  auto sorted = bonus;
  // Steps with equal `num` keep their order.
  std::stable_sort(sorted.begin(), sorted.end(),
                   [](const auto& a, const auto& b) { return a->num < b->num; });
  return sorted;
}
