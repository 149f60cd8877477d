#pragma once

#include <QStringList>

#include "helper/item/ItemInfoUtil.h"

/// From entries of the catalogue to the items of lists. Lists keep their order. The player's own
/// items are no copies, and one that he never had comes into his record with a count of 0.
class ItemUtil {
 public:
  ItemUtil() = delete;

  using Items = std::vector<Ref<Item>>;

  /// New ones, one of each.
  template <class Info>
  static Items itemInfoToItem(const std::vector<Ref<Info>>& infos) {
    Items items;
    for (const Ref<Info>& info : infos) items.push_back(Item::create(info->id, 1));
    return items;
  }
  /// The player's own, however many he has.
  template <class Info>
  static Items itemInfoToHaveItems(const std::vector<Ref<Info>>& infos) {
    Items items;
    for (const Ref<Info>& info : infos) items.push_back(UserData::viewer()->getOrCreateItem(*info));
    return items;
  }
  /// Those of which he has at least so many.
  template <class Info>
  static Items getHaveItemsAsArray(const std::vector<Ref<Info>>& infos, int num = 1) {
    Items items = itemInfoToHaveItems(infos);
    std::erase_if(items, [num](const Ref<Item>& item) { return item->num < num; });
    return items;
  }
  /// The same, but a material counts as often as the museum lets him show it in his room.
  static Items getHaveItemsAndPlacableDecosAsArray(const std::vector<Ref<ItemInfo>>& infos,
                                                   int num = 1);
  template <class Map>
  static Items dictionaryToArray(const Map& itemsByKey) {
    Items items;
    for (const auto& [key, item] : itemsByKey) items.push_back(item);
    return items;
  }

  /// In one line.
  static QString getNames(const Items& items) {
    QStringList names;
    for (const Ref<Item>& item : items) names << item->displayName();
    return names.join("、");
  }

  // What everybody has, for the head of a list.
  static Ref<Item> defaultFoodItem() { return plenty(ItemInfoUtil::ITEM_ID_DEFAULT_FOOD); }
  static Ref<Item> defaultBathItem() { return plenty(ItemInfoUtil::ITEM_ID_DEFAULT_BATH); }

 private:
  static Ref<Item> plenty(int id) { return Item::create(id, 255); }
};
