#pragma once

#include "model/Item.h"

/// An entry of the item catalogue: all that is the same for everybody who has the item. Each kind
/// of item has its own class; an entry of a kind that this version of the game doesn't know is a
/// plain `ItemInfo`. Everybody shares the entries, and nobody changes them.
class ItemInfo : public Object {
 public:
  int id = 0;
  int unlockShopLevel = 0;  // the shop sells it from that level on; never, when 0 or less
  QString name;
  QString series;
  QString explain;
  int priceTolmi = 0;
  int priceKmoney = 0;
  std::vector<Ref<Item>> priceRareItems;
  int rare = 0;
  int appearRate = 0;
  QDateTime releaseDate;
  std::map<int, int> paramMap;  // what the item does for a room, by index into `paramNames`
  std::vector<int> searchTagIndexes;
  int searchColor = 0;
  FIELDS(id, unlockShopLevel, name, series, explain, priceTolmi, priceKmoney, priceRareItems, rare,
         appearRate, releaseDate, paramMap, searchTagIndexes, searchColor)
  static void describe(RecordType& type);

  /// What the item does for a room, by name.
  std::map<QString, int> getParams() const;
  /// The same, but only what counts in the present party event. Nothing while there is none.
  std::map<QString, int> getValidParams() const;
  /// What furniture, decoration and clothes are called in a room; other items have no tags.
  virtual std::vector<QString> getTags() const { return {}; }
  std::vector<QString> searchTags() const;

  QString itemRank() const;
  bool isSellItem() const { return unlockShopLevel >= 1; }
  /// The name of the file that holds the item's look or sound; empty when it has none.
  virtual QString getFileNameWithoutExtension() const { return {}; }

  /// The class by which lists sort the item: of all recipes the same one. Null for items that are
  /// in no list, such as money.
  const ClassInfo* kind() const;

  QString toString() const override;

  /// The catalogue and all classes of its entries get the names under which device files hold them.
  /// Call it once, at the start.
  static void registerAliases();

 protected:
  static bool isPackaged(const QString& name);  // a file of the game's package, "app:/…"
  /// Where the content server has a clip. A name from the master that isn't plain leads nowhere.
  static QString clipPath(const QString& folder, const QString& name);
  /// The same for kinds that may also name a clip of the game's package.
  static QString clipOrPackagedPath(const QString& folder, const QString& name);
  /// The names at these places; places that the catalogue lacks are passed over.
  static std::vector<QString> pick(const std::vector<QString>& names,
                                   const std::vector<int>& indexes);
};
