#pragma once

#include "platform/base/Record.h"

class ItemInfo;

/// How many of one item somebody has, or gets, or asks for. All else about the item stands in its
/// catalogue entry. On the wire: [item, count, when first got, how often made].
class Item : public Object {
 public:
  int itemInfoId = 0;
  int num = 0;
  QDateTime getDate;  // when the player first got one; none if never
  int makeNum = 0;    // made in the atelier so far
  LIST_FIELDS(itemInfoId, num, getDate, makeNum)

  static Ref<Item> create(int itemInfoId, int num);
  QJsonValue toJson() const;

  /// Null when the catalogue lacks the item.
  Ref<ItemInfo> itemInfo() const;
  /// The shop level that sells it.
  int rank() const;
  /// The creature's level from which it can wear or place the item.
  int needLevel() const;
  qint64 getTime() const;  // epoch milliseconds, 0 for never got
  QString name() const;
  /// The name with the count, as lists of gains show it. A recipe is told as such, if wanted.
  QString getDisplayName(bool recipeText) const;
  QString displayName() const { return getDisplayName(true); }

  /// The same item in the same number; dates don't matter.
  bool equals(const Item& other) const;
};

/// An item that somebody wishes for, or that is proposed as if he did.
class WishItem : public Item {
 public:
  bool isAcuallyWished = false;  // it stands on the player's own list
};

/// A line in a list of rewards. Rewards that aren't items are lines too; `data` tells what they
/// are.
class BonusItem : public Item {
 public:
  explicit BonusItem(Value data, Value data2 = {})
      : data(std::move(data)), data2(std::move(data2)) {}

  Value data, data2;

  bool isUnlockWork() const;
  bool isAddSatisfiedScore() const;
};
