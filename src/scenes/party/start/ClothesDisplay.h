#pragma once

#include "platform/display/Container.h"

class ItemInfo;

/// A pomul's clothes for a party: their picture, their name, and the three best of what they do.
class ClothesDisplay : public Container {
 public:
  struct Look {
    int iconSize;
    QPointF namePlace;
    double nameSize, nameWidth;
    QPointF tagsPlace;
    double tagsScale;
    int divisor;  // of the parameters
  };
  /// The player's own; a member's on his card; and in one line, in the list of members.
  static const Look Own, OnCard, InRow;

  ClothesDisplay(Ref<ItemInfo> clothes, const Look& look);
  ~ClothesDisplay() override;

  /// In place of what stood there.
  static void put(Container& place, const Ref<ItemInfo>& clothes, const Look& look);

 protected:
  void setUp() override;

 private:
  Ref<ItemInfo> clothes_;
  Look look_;
};
