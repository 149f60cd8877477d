/*
 * Gathers the ways to an item in a fixed order: shop, recipes, certificate, museum, castle. The
 * ids of recipes for which wayByRecipe() finds nothing are collected in `unplaced`; wayByCert()
 * and wayByMuseum() then look for a reward that brings one of them, so they must come after the
 * recipes. The dates decide whether a text speaks of the present, the future or the past.
 */
#include "ui/reward/WaysToItem.h"

#include "model/Master.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/UserData.h"
#include "util/DisplayStringUtil.h"
#include "zel/time/GameClock.h"

namespace {

QString spanText(const QDateTime& start, const QDateTime& end) {
  return DisplayStringUtil::date_YYYYMD(start) + "〜" + DisplayStringUtil::date_MD(end);
}

QString outOfSeasonText(const ItemInfoRecipe& recipe) {
  // It's called only for a recipe with at least one valid date, so without a start there is an
  // end.
  if (!recipe.startDate.isValid())
    return DisplayStringUtil::date_YYYYMD(recipe.endDate) + "まで工房で製造できた";
  if (!recipe.endDate.isValid() || recipe.startDate > GameClock::now()) {
    return DisplayStringUtil::date_YYYYMD(recipe.startDate) + "から工房で製造できる";
  }
  return spanText(recipe.startDate, recipe.endDate) + "に工房で製造可能だった";
}

/// Nothing for one that he must get from somewhere else.
std::optional<WayToItem> wayByRecipe(const Ref<ItemInfoRecipe>& recipe) {
  constexpr auto Icon = "IconUniverse";
  QString level = QString::number(recipe->unlockLevel);
  if (!recipe->isDuring(GameClock::now())) {
    bool hasSeason = recipe->startDate.isValid() || recipe->endDate.isValid();
    // Without dates there is no season to tell of, and the recipe is left to the certificates and
    // the museum.
    return hasSeason ? std::optional(WayToItem{outOfSeasonText(*recipe), Icon}) : std::nullopt;
  }
  // Owning the recipe counts as much as having it unlocked.
  if (recipe->isUnlocked() || UserData::viewer()->countItem(recipe->id) > 0) {
    QString text = "工房で製造できる";
    if (recipe->isLimited()) {
      text = DisplayStringUtil::date_MD(recipe->endDate) + "まで" + text;
    } else if (recipe->unlockLevel >= 1) {
      text += "（工房レベル" + level + "）";
    }
    return WayToItem{.text = text, .icon = Icon, .recipe = recipe};
  }
  // A locked recipe of level 1 or below gives no way here, so its id goes to `unplaced`.
  if (recipe->unlockLevel > 1)
    return WayToItem{"工房レベル" + level + "以上で製造可能になる", Icon};
  return {};
}

/// Of several certificates with the same reward the player hears of the first: one that he can win
/// now, else one to come, then one that he has, and last what is over.
int rankOf(const Ref<CertInfo>& cert) {
  if (cert->isDuring()) return UserData::viewer()->certs.get(cert->id) ? 2 : 0;
  return cert->startDate > GameClock::now() ? 1 : 3;
}

std::optional<WayToItem> wayByCert(int itemId, std::vector<int>& recipeIds) {
  constexpr auto Icon = "IconCert";
  auto certs = Master::certInfoManager()->allCertInfos();
  // The first match below wins, and equal ranks keep their order. Of one that is over (3), one
  // already won (2) and one to come (1), the last is told.
  std::ranges::stable_sort(certs, {}, rankOf);
  for (const Ref<CertInfo>& cert : certs) {
    for (const Ref<Item>& reward : cert->bonus) {
      bool isRecipe = std::ranges::count(recipeIds, reward->itemInfoId) > 0;
      if (reward->itemInfoId != itemId && !isRecipe) continue;
      if (cert->isDuring()) {
        // This recipe is explained now, so the museum mustn't name it again. A certificate that
        // isn't running leaves the id in the list, and the museum is still asked.
        std::erase(recipeIds, reward->itemInfoId);
        return WayToItem{
            .text = cert->name + "のごほうびで" + (isRecipe ? "製造可能になる" : "入手"),
            .icon = Icon,
            .cert = cert};
      }
      bool isToCome = cert->startDate > GameClock::now();
      QString gain = isRecipe ? (isToCome ? "製造可能になる" : "製造可能になった")
                              : (isToCome ? "入手できる" : "入手できた");
      // `cert` stays null, as this one can't be won now.
      return WayToItem{spanText(cert->startDate, cert->endDate) + "に賞状ごほうびで" + gain, Icon};
    }
  }
  return {};
}

std::optional<WayToItem> wayByMuseum(const std::vector<int>& recipeIds) {
  if (recipeIds.empty()) return {};
  for (const auto& material : Master::itemInfoManager()->findItemInfoByType<ItemInfoMaterial>()) {
    for (const Ref<MuseumBonus>& step : material->bonus) {
      // A step may come without a bonus. The first that brings one of the recipes ends the search.
      if (!step->bonus || std::ranges::count(recipeIds, step->bonus->itemInfoId) == 0) continue;
      return WayToItem{
          .text = material->name + QString(" %1個の寄贈ボーナスで製造可能になる").arg(step->num),
          .material = material};
    }
  }
  return {};
}

}  // namespace

std::vector<WayToItem> findWaysToItem(const ItemInfo& item, const Ref<MedalShop>& castle) {
  std::vector<WayToItem> ways;
  auto add = [&](const std::optional<WayToItem>& way) {
    if (way) ways.push_back(*way);
    return way.has_value();
  };
  if (item.unlockShopLevel > 0) {
    ways.push_back({QString("通常ショップで購入(ショップレベル%1以上)").arg(item.unlockShopLevel),
                    "IconShop"});
  }
  std::vector<int> unplaced;
  for (const auto& recipe :
       Master::getRecipesByItemInfo(item, /*allowLocked=*/true, /*allowNotDuring=*/true)) {
    if (!add(wayByRecipe(recipe))) unplaced.push_back(recipe->id);
  }
  add(wayByCert(item.id, unplaced));
  add(wayByMuseum(unplaced));
  // A null castle counts as one with empty shelves. Each matching offer gets a line of its own.
  for (const Ref<ShopItem>& offer : castle ? castle->items : std::vector<Ref<ShopItem>>()) {
    if (offer->itemInfoId != item.id) continue;
    ways.push_back(
        {QString("ベビぽむるのお城でメダル%1枚で購入").arg(offer->priceMedal), "IconCastle"});
  }
  if (ways.empty()) ways.push_back({"不明。今は入手できない可能性があります。"});
  return ways;
}
