#pragma once

#include <QDateTime>
#include <vector>

#include "platform/base/ClassInfo.h"

/// Items that belong together, such as all that came out for one Christmas.
class ItemSeries : public Object {
 public:
  ItemSeries(QString name, QDateTime releaseDate, const ClassInfo* firstType)
      : name(std::move(name)), releaseDate(std::move(releaseDate)) {
    addType(firstType);
  }

  QString name;
  QDateTime releaseDate;  // of its first item
  std::vector<const ClassInfo*> hasTypes;

  /// Each is in the list once; null is none.
  void addType(const ClassInfo* type);
};
