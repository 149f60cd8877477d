#pragma once

#include <map>

#include "ui/parameter/ItemParameter.h"
#include "ui/parameter/ItemParameterDisplay.h"

class ItemInfo;

/// Puts the tags of an item's best parameters into a container, which must outlive it. Only those
/// show that count in the party event at which the player looks, so mostly none.
class ItemParameterDisplaySet {
 public:
  ItemParameterDisplaySet(Container& container, double x, double y, int colNum = 1)
      : colNum(colNum), container_(container), origin_(x, y) {}

  int colNum, maxDisplayNum = 3;
  double horizontalGap = 200, verticalGap = 40;
  bool bgWhite = true;

  void setParameters(const ItemInfo& info, int divisor = 1);
  void setKeyAndValues(std::vector<ItemParameter> parameters, bool doSort = true);
  /// How many of them counted, shown or not.
  int currentNum() const { return currentNum_; }
  /// Shows one, whether it counts or not.
  void setOrAdd(int index, const QString& key, int value, int add = 0);
  void reset();

  /// For the small place beside a grid: the more tags, the smaller the container. Null empties it.
  static void fillCompactly(Container& container, const Ref<ItemInfo>& info);

 private:
  Container& container_;
  QPointF origin_;
  int currentNum_ = 0;
  std::map<int, Ref<ItemParameterDisplay>> tags_;
};
