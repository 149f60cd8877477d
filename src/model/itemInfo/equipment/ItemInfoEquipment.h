#pragma once

#include "model/itemInfo/ItemInfo.h"

/// What the creature wears, hears or lives with: of each kind one is in use.
class ItemInfoEquipment : public ItemInfo {
 public:
  int needLv = 0;
  std::vector<int> tagIndexes;
  /// A talk for those who use all of `relationItems` together. Without that list it is never told.
  QString script;
  std::optional<std::vector<int>> relationItems;  // by id
  int needEventLevel = 0;                         // of the party event that gives these clothes
  MORE_FIELDS(ItemInfo, needLv, tagIndexes, script, relationItems, needEventLevel)

  /// Where its clip lies; empty when it has none.
  virtual QString swfPath() const { return {}; }
  /// The kind's short name, by which its files are kept on the device.
  virtual QString typeName() const = 0;
  std::vector<QString> getTags() const override;
};
