#pragma once

#include "model/itemInfo/ItemInfo.h"

class UserData;

/// A recipe of the atelier: what it takes, and what comes of it.
class ItemInfoRecipe : public ItemInfo {
 public:
  /// Marks an atelier that makes nothing.
  static constexpr int ID_NO_RECIPE = 16000;

  int unlockLevel = 0;  // the atelier knows it from that level on; not by level, when 0 or less
  int makeItemId = 0;
  int needMin = 0;
  int needTolmi = 0;
  std::vector<Ref<Item>> needItems;
  int addExp = 0;
  QDateTime startDate, endDate;
  int availableTimes = 0;  // how often one player may make it; without limit, when 0 or less
  MORE_FIELDS(ItemInfo, unlockLevel, makeItemId, needMin, needTolmi, needItems, addExp, startDate,
              endDate, availableTimes)

  static bool isRecipe(int id);

  /// The minutes that it takes the player himself, who may be a king of makers.
  int reduceNeedMin() const;
  /// Null when the catalogue lacks the item.
  Ref<ItemInfo> makeItemInfo() const;
  /// The creature's level from which it can use what is made.
  int needLevel() const;
  /// When what is made came out; long ago when nobody knows.
  QDateTime makeItemReleaseDate() const;

  virtual bool isDuring(const QDateTime& date) const;
  /// It has a start and an end, less than a year apart.
  bool isLimited() const;
  /// The atelier's level or the recipe itself lets the player make it.
  bool isUnlocked() const;
  bool isUnlocked(const UserData& userData) const;

  bool isOverAvailableTimes() const;
  bool checkOverAvailableTimes(const UserData& userData) const;
  /// How many of the things it takes the player has, in percent.
  double collectScore() const;
};
