/*
 * Finds out how an item can be obtained and fills in the texts, the button and its state for
 * display. `of` tries shop, recipe and certificate in that order and hands over to one helper for
 * the first that fits; if none does, the defaults of the struct remain. In the result `way` and
 * `isOpen` are separate, so a way can be named that is still closed.
 */
#include "scenes/party/top/PartyItemSource.h"

#include "helper/item/RecipeUtil.h"
#include "helper/reward/CertUtil.h"
#include "model/player/UserData.h"
#include "model/reward/CertInfo.h"
#include "model/shop/Shop.h"
#include "zel/time/GameClock.h"

namespace {

using Way = PartyItemSource::Way;
constexpr auto OfPastEvent = "過去イベントアイテム";

PartyItemSource fromShop(const ItemInfo& info, const Ref<Shop>& shop) {
  // A null shop ends the test before its items are read.
  bool inStock = shop && std::ranges::any_of(shop->items, [&](const Ref<ShopItem>& offer) {
                   return offer->itemInfoId == info.id;
                 });
  return {.howTo = "ショップで購入する",
          .priceLabel = "価格",
          .price = QString::number(info.priceTolmi),
          .rankLabel = "ランク",
          .rank = info.itemRank(),
          .alert = inStock ? "入荷されてます" : "",
          .way = inStock ? Way::Shop : Way::None,
          .isOpen = inStock};
}

PartyItemSource fromAtelier(const Ref<ItemInfoRecipe>& recipe, bool isOwned) {
  int level = recipe->unlockLevel;
  PartyItemSource source{.priceLabel = "製造費用",
                         .price = QString::number(recipe->needTolmi),
                         .rankLabel = "工房レベル",
                         .rank = QString::number(level),
                         .way = Way::Atelier,
                         .recipe = recipe};
  // Outside its period a recipe keeps its cost, level and `Way::Atelier`, but `isOpen` stays
  // false.
  if (!recipe->isDuring(GameClock::now())) {
    source.howTo = OfPastEvent;
  } else if (isOwned || (level >= 1 && level <= UserData::viewer()->atelierLevel)) {
    // An owned item passes at any level; otherwise the level must lie between 1 and the player's.
    // At atelier level 4, a recipe of level 5 falls to the branch below and names level 5, and one
    // of level 0 speaks of conditions instead.
    source.howTo = "工房で製造する";
    source.isOpen = true;
    if (RecipeUtil::isMakable(*recipe)) source.alert = "材料がそろっています";
  } else {
    source.howTo = level >= 1 ? QString("工房レベル%1で製造").arg(level) : "条件を満たしたら製造";
  }
  return source;
}

PartyItemSource fromCert(const Ref<CertInfo>& cert) {
  QDateTime now = GameClock::now();
  // Both end points still belong to the period. Outside it no certificate is passed on and `way`
  // stays `None`.
  if (now < cert->startDate || now > cert->endDate) return {.howTo = OfPastEvent};
  bool isKnown = cert->isAppear(*UserData::viewer(), now);
  return {.howTo = isKnown ? "賞状のごほうび" : "未知の賞状ごほうび",
          .way = Way::Cert,
          .isOpen = isKnown,
          .cert = cert};
}

}  // namespace

PartyItemSource PartyItemSource::of(const ItemInfo& info, bool isOwned, const Ref<Shop>& shop) {
  // Decides for the shop even when the item isn't in stock; recipes and certificates are then not
  // looked at.
  if (info.unlockShopLevel >= 2) return fromShop(info, shop);
  // The stricter search goes first, so a recipe out of its period is taken only when no other is
  // found.
  for (bool allowNotDuring : {false, true}) {
    if (auto recipe = Master::getRecipeByItemInfo(info, /*allowLocked=*/true, allowNotDuring))
      return fromAtelier(recipe, isOwned);
  }
  Ref<CertInfo> cert = CertUtil::getCertByBonusItem(info.id);
  return cert ? fromCert(cert) : PartyItemSource();
}
