#pragma once

#include "async/Future.h"
#include "model/campaign/LimitedSale.h"
#include "model/itemInfo/ColorInfo.h"
#include "model/itemInfo/ItemInfo.h"

/// The item catalogue: every item that exists, by id, and what their entries point into. It comes
/// whole from the server or from the device, and a new version takes the place of the old one.
///
/// Where a list of classes narrows a search, an entry must be of one of them or of a class derived
/// from it: `{&classOf<ItemInfoCd>(), &classOf<ItemInfoClothes>()}`. Results are in the order of
/// ids, unless it says otherwise.
class ItemInfoManager : public Object {
 public:
  using Infos = std::vector<Ref<ItemInfo>>;
  using Classes = std::vector<const ClassInfo*>;

  int version = 0;
  std::map<int, Ref<ItemInfo>> itemInfoMap;
  std::vector<QString> paramNames;
  std::vector<QString> searchTags;
  std::vector<ColorInfo> colors;
  std::vector<int> shopLvlUpNeedNum;  // entry k: so many kinds collected bring shop level k + 1
  std::vector<LimitedSale> limitedSales;
  int noGiveMaterialLimit = 0;
  // Found out when the server's reply is read:
  std::vector<int> valuableMaterialIds;
  std::vector<int> recipeIdsByMuseumDonation;  // a recipe that two steps give stands here twice
  FIELDS(version, itemInfoMap, paramNames, searchTags, colors, shopLvlUpNeedNum, limitedSales,
         noGiveMaterialLimit, valuableMaterialIds, recipeIdsByMuseumDonation)

  /// The catalogue that the game uses now; an empty one until the first is set.
  static const Ref<ItemInfoManager>& current();
  static void setCurrent(const Ref<ItemInfoManager>& catalogue);

  /// From the server's reply. With some 20,000 entries this takes longer than a frame, so call it
  /// by `Futures::background`.
  static Result<Ref<ItemInfoManager>> parse(const QByteArray& reply);

  /// Null when there is none.
  Ref<ItemInfo> getItemInfo(int id) const;
  template <class T>
  Ref<T> getItemInfo(int id) const {
    return getItemInfo(id).as<T>();
  }

  Infos findItemInfoByType(const ClassInfo& type) const;
  template <class T>
  std::vector<Ref<T>> findItemInfoByType() const {
    std::vector<Ref<T>> found;
    for (const auto& [id, info] : itemInfoMap) {
      if (auto entry = info.template as<T>()) found.push_back(std::move(entry));
    }
    return found;
  }
  /// Those that do something for a room in that respect.
  Infos findItemInfoByParam(const QString& param, const ClassInfo* type = nullptr) const;
  /// None at all when the test throws.
  Infos findItemInfo(const std::function<bool(const ItemInfo&)>& test) const;
  /// A tag that the catalogue doesn't know lets everything pass.
  Infos searchItemInfo(const QString& tag = {}, const ColorInfo* color = nullptr,
                       const ClassInfo* type = nullptr) const;
  Infos searchItemInfo2(const QString& tag = {}, int colorId = -1,
                        const ClassInfo* type = nullptr) const;
  Infos findEventItemByEventName(const QString& eventName) const;
  Infos findItemInfoBySeries(const QString& series) const;
  Infos findItemInfoBySeries(const QString& series, const Classes& classes) const;
  Infos findItemInfoByColor(const ColorInfo& color) const;
  Infos findItemInfoByColor(const ColorInfo& color, const Classes& classes) const;
  /// What the shop sells from that level on. Recipes aren't sold there.
  Infos findItemInfoByShopLevel(int shopLevel) const;
  /// The recipes that this atelier level brings: those of all times, those that have begun and
  /// don't end, and if wanted those of a season, also of a past one.
  Infos findItemInfoRecipeByUnlockLevel(int level, bool includeLimited,
                                        bool excludeCharaItems) const;
  /// Null when there is none. Recipes often have the name of what they make; without a class they
  /// are passed over unless allowed.
  Ref<ItemInfo> findItemInfoByName(const QString& name, const ClassInfo* type = nullptr,
                                   bool allowRecipe = false, bool allowVipShop = true) const;
  /// What a player means who types these words: entries that match each of them in their name,
  /// series, tags, explanation or kind, the best first.
  Infos findItemInfoByKeyword(const QString& keyword, const Classes& classes) const;

 private:
  void findOutMore();
};
