/*
 * Holds the table of item classes and what all catalogue entries have in common. The table in
 * `kinds` serves three readers: `describe` picks an entry's class from the master's "type",
 * `registerAliases` names the classes for device files, and `kind` tells by which class lists sort
 * an item. Entries hold their parameters and search tags as indexes; the names stand in the
 * current `ItemInfoManager`, which must be there before these are asked for. The path functions
 * turn a clip's name into a place on the content server or in the game's package.
 */
#include "model/itemInfo/ItemInfo.h"

#include <unordered_map>

#include "model/ContentPath.h"
#include "model/ItemInfoManager.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/ItemInfoEvent.h"
#include "model/itemInfo/ItemInfoExchange.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/ItemInfoGift.h"
#include "model/itemInfo/ItemInfoGuestCard.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/ItemInfoPurchase.h"
#include "model/itemInfo/ItemInfoRare.h"
#include "model/itemInfo/ItemInfoVipShop.h"
#include "model/itemInfo/ItemInfoWishRecipe.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoCeiling.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoOverFloor.h"
#include "model/itemInfo/equipment/ItemInfoOverWall.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "platform/files/ObjectStore.h"

namespace {

// What the table knows of one class: how to read it, how to name it for device files, and where
// lists put it. `listedAs` is null for a class that is in no list.
struct Kind {
  const RecordType* type;
  void (*registerAlias)(const QString& alias);
  const ClassInfo* own;
  const ClassInfo* listedAs;
};

enum Listing : std::uint8_t { Listed, Unlisted };

// Makes one row of the table. By default a class is listed as itself; `kind<ItemInfoWishRecipe,
// ItemInfoRecipe>()` puts wish recipes among the recipes, and `Unlisted` overrides either.
template <class T, class ListedAs = T>
std::pair<const QString, Kind> kind(Listing listing = Listed) {
  return {ClassInfo::plainName(typeid(T)),
          {&recordType<T>(), &ObjectStore::registerAlias<T>, &classOf<T>(),
           listing == Listed ? &classOf<ListedAs>() : nullptr}};
}

/// All classes that an entry may have, by the "type" that the master gives it.
const std::unordered_map<QString, Kind>& kinds() {
  static const std::unordered_map<QString, Kind> all{
      kind<ItemInfoSmallObj>(),
      kind<ItemInfoOverWall>(),
      kind<ItemInfoOverFloor>(Unlisted),
      kind<ItemInfoCeiling>(),
      kind<ItemInfoCd>(),
      kind<ItemInfoClothes>(),
      kind<ItemInfoFloor>(),
      kind<ItemInfoWall>(),
      kind<ItemInfoTable>(),
      kind<ItemInfoObj>(),
      kind<ItemInfoFood>(),
      kind<ItemInfoBath>(),
      kind<ItemInfoMaterial>(),
      kind<ItemInfoRecipe>(),
      kind<ItemInfoWishRecipe, ItemInfoRecipe>(),
      kind<ItemInfoFushigi>(),
      kind<ItemInfoExchange>(),
      kind<ItemInfoInternal>(Unlisted),
      kind<ItemInfoEvent>(),
      kind<ItemInfoRare>(),
      kind<ItemInfoGuestCard>(),
      kind<ItemInfoCase>(),
      kind<ItemInfoPurchase>(Unlisted),
      kind<ItemInfoVipShop>(Unlisted),
      kind<ItemInfoGift>(),
  };
  return all;
}

}  // namespace

void ItemInfo::describe(RecordType& type) {
  type.rename("searchTagIndexes", ":st");
  type.rename("searchColor", ":sc");
  // An unknown "type" still gives an entry, with the common fields only, instead of failing.
  type.classNamed = [](const QString& name) -> const RecordType* {
    auto known = kinds().find(name);
    return known == kinds().end() ? &recordType<ItemInfo>() : known->second.type;
  };
}

void ItemInfo::registerAliases() {
  ObjectStore::registerAlias<ItemInfoManager>("jp.co.tolmi.tamvelo.model.ItemInfoManager");
  const QString folder = "jp.co.tolmi.tamvelo.model.itemInfo.";
  ObjectStore::registerAlias<ItemInfo>(folder + "ItemInfo");
  ObjectStore::registerAlias<ColorInfo>(folder + "ColorInfo");
  // Takes in each class of the table, so a new kind needs only its row in `kinds`. The classes
  // above have no row and are named one by one.
  for (const auto& [name, kind] : kinds()) kind.registerAlias(folder + name);
}

const ClassInfo* ItemInfo::kind() const {
  // The same table turned round, from class to listing class, made once. A plain `ItemInfo` has no
  // row, so it gets null just as unlisted kinds do.
  static const auto listed = [] {
    std::unordered_map<const ClassInfo*, const ClassInfo*> made;
    for (const auto& [name, kind] : kinds()) made[kind.own] = kind.listedAs;
    return made;
  }();
  auto known = listed.find(&classInfo());
  return known == listed.end() ? nullptr : known->second;
}

std::map<QString, int> ItemInfo::getParams() const {
  const std::vector<QString>& names = ItemInfoManager::current()->paramNames;
  std::map<QString, int> params;
  for (const auto& [index, value] : paramMap) {
    // With three names, indexes 0 to 2 count and 3 is passed over. Should two indexes lead to the
    // same name, the higher one's value stays, as the map runs in rising order.
    if (index >= 0 && index < std::ssize(names)) params[names[index]] = value;
  }
  return params;
}

std::map<QString, int> ItemInfo::getValidParams() const {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  if (!event) return {};
  const std::vector<QString> valid = event->validParameters();
  // An event that names no parameters gives nothing, not everything.
  if (valid.empty()) return {};
  std::map<QString, int> params = getParams();
  std::erase_if(params, [&](const auto& param) {
    return std::find(valid.begin(), valid.end(), param.first) == valid.end();
  });
  return params;
}

std::vector<QString> ItemInfo::searchTags() const {
  return pick(ItemInfoManager::current()->searchTags, searchTagIndexes);
}

std::vector<QString> ItemInfo::pick(const std::vector<QString>& names,
                                    const std::vector<int>& indexes) {
  std::vector<QString> picked;
  // Keeps the order of the indexes, and a repeated index gives its name twice.
  for (int index : indexes) {
    if (index >= 0 && index < std::ssize(names)) picked.push_back(names[index]);
  }
  return picked;
}

QString ItemInfo::itemRank() const {
  // Level 3 gives "3"; level 0, which the shop doesn't sell, gives "-".
  return isSellItem() ? QString::number(unlockShopLevel) : "-";
}

QString ItemInfo::toString() const {
  return "[" + className() + " " + QString::number(id) + " " + name + "]";
}

bool ItemInfo::isPackaged(const QString& name) {
  // A name with ".." in it doesn't count as packaged, so `clipOrPackagedPath` won't hand it back
  // as it stands but sends it through `contentPath`.
  return name.startsWith("app:/") && !name.contains("..");
}

QString ItemInfo::clipPath(const QString& folder, const QString& name) {
  // Packaged names have no meaning here, but lead to a place of their own all the same.
  if (isPackaged(name)) return "/item/" + folder + "/" + name + ".svg";
  return contentPath("/item/" + folder + "/", name, ".svg");
}

QString ItemInfo::clipOrPackagedPath(const QString& folder, const QString& name) {
  // A packaged name is already a whole path and gets neither folder nor ".svg".
  return isPackaged(name) ? name : clipPath(folder, name);
}
