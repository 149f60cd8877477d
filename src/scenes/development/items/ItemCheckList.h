#pragma once

#include <QStringList>

#include "async/Future.h"

/// Clothes and furniture that want to be seen together, by id.
struct ItemCombination {
  int clothes = 0, floor = 0, wall = 0, table = 0, obj = 0;

  bool operator==(const ItemCombination&) const = default;
};

/// The package's "debug/item_checklist.csv": a line for each combination, with the names of its
/// clothes, floor, wall, table and object. Every line counts, also an empty last one.
class ItemCheckList {
 public:
  static Future<ItemCheckList> load();
  static ItemCheckList parse(QString raw);

  int length() const { return static_cast<int>(lines_.size()); }
  QString getClothes(int index) const { return lines_.at(index).value(0); }
  QString getFloor(int index) const { return lines_.at(index).value(1); }
  QString getWall(int index) const { return lines_.at(index).value(2); }
  QString getTable(int index) const { return lines_.at(index).value(3); }
  QString getObj(int index) const { return lines_.at(index).value(4); }

  /// Of the lines from `start` to below `end`.
  std::vector<ItemCombination> getSceneData(int start, int end) const;
  /// The plain item of that kind when none has the name. Throws for other kinds than the five.
  static int findItemInfoIdByName(const QString& name, const ClassInfo& type);

 private:
  std::vector<QStringList> lines_;
};
