/*
 * Answers questions about a room's parameter totals and the guests' visit weights, from lists that
 * were filled elsewhere; nothing here changes them.
 */
#include "model/guest/GuestRoomStatus.h"

#include <QStringList>

#include "model/Lookups.h"

int GuestRoomStatus::getParamValue(const QString& key) const {
  return countOf(paramValues, key);
}

std::vector<QString> GuestRoomStatus::getSortedKeys() const {
  std::vector<QString> keys;
  for (const auto& [key, total] : paramValues) keys.push_back(key);
  // Keys come out of the map in ascending order and the sort is stable, so equal totals stay
  // alphabetical: a=5, b=9, c=5 gives b, a, c.
  std::ranges::stable_sort(keys, std::greater(), [this](auto& key) { return getParamValue(key); });
  return keys;
}

const GuestVisitWeight* GuestRoomStatus::getVisitWeight(int guestId) const {
  for (const GuestVisitWeight& entry : visitWeights) {
    if (entry.guest->guestId == guestId) return &entry;
  }
  return nullptr;
}

QString GuestRoomStatus::toString() const {
  QStringList entries;
  for (const auto& [guest, weight] : visitWeights) {
    entries << QString::asprintf("%d:%d", guest->guestId, weight);
  }
  return "GuestRoomStatus{visitWeights=" + entries.join(",") +
         ",totalWeight=" + QString::number(totalWeight) + "}";
}
