#pragma once

#include "platform/base/Record.h"

/// Items that the server sells for a while. The game keeps what the master says of them.
struct LimitedSale {
  int id = 0;
  QString name;
  int needLevel = 0, sellNum = 0, slotMin = 0, slotMax = 0;
  bool ignoreAppearRate = false;
  int discountRate = 0;
  std::vector<int> items;
  QDateTime start, end;
  FIELDS(id, name, needLevel, sellNum, slotMin, slotMax, ignoreAppearRate, discountRate, items,
         start, end)

  bool isDuring(const QDateTime& date) const { return start <= date && date < end; }
};
