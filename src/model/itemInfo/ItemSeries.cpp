/*
 * Searches the list before adding, so kinds keep the order of their first addition.
 */
#include "model/itemInfo/ItemSeries.h"

#include <algorithm>

void ItemSeries::addType(const ClassInfo* type) {
  if (type && std::find(hasTypes.begin(), hasTypes.end(), type) == hasTypes.end()) {
    hasTypes.push_back(type);
  }
}
