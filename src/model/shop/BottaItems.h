#pragma once

#include "model/WireList.h"

class ItemInfo;

/// A material in the material shop's draw. On the wire: [item, weight, status].
struct BottaItem {
  enum Status : std::uint8_t { NotDrawn, Drawn, InDustBox };

  int itemInfoId = 0;
  int weight = 0;
  int status = NotDrawn;
  LIST_FIELDS(itemInfoId, weight, status)

  Ref<ItemInfo> itemInfo() const;
  bool isBuyable() const { return status == NotDrawn || status == Drawn; }
  bool isInDustBox() const { return status == InDustBox; }
};

/// What the material shop draws from on one day of the week.
class BottaItems : public Object {
 public:
  /// The hour, in Japan, at which the shop's day begins.
  static constexpr int DAY_BEGINS = 5;

  QDateTime startAt;  // the set is newer than the others of that day from then on
  int dayOfWeek = 0;  // 0 for Sunday
  std::vector<BottaItem> items;
  FIELDS(startAt, dayOfWeek, items)

  QJsonValue toJson() const {
    return QJsonObject{{"dayOfWeek", dayOfWeek}, {"items", Json::write(items)}};
  }

  /// Each item's chance, to one decimal; 0 for those in the dust box.
  std::vector<double> getPercents() const;
  /// Where that material stands; -1 when nowhere.
  int getItemIndex(const BottaItem& bottaItem) const;
  BottaItem* getItemByItemId(int itemId);  // or null
  int inDustBoxItemNum() const;
  /// How many have been drawn before, in the dust box or not.
  int gotItemNum() const;
};
