/*
 * Raises the levels of shop and atelier by repeating what a player would do, helped by debug calls
 * for money, miles and time. The loops are functions that return a future and call themselves
 * again from its chain until the goal is reached or a call fails. They judge progress by the
 * viewer's record, which they read afresh in each round. The shop's runs go under a busy screen
 * that also shows their errors, while the atelier's run reports by toasts.
 */
#include "async/Futures.h"
#include "helper/item/ItemInfoUtil.h"
#include "helper/item/RecipeUtil.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/player/ClientStatus.h"
#include "model/player/UpdateValues.h"
#include "model/shop/Shop.h"
#include "platform/base/App.h"
#include "scenes/development/InTurn.h"
#include "scenes/development/cheats/DebugUtil.h"
#include "service/DebugService.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/activity/AtelierService.h"
#include "service/activity/TravelService.h"
#include "service/shop/ShopService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/util/RandomUtil.h"

namespace {

int rankPurchases = 0;  // of all runs

Future<> aSecond() {
  return Futures::delayed(1);
}

/// Under the busy screen, however long it takes.
Future<> asLongRun(const Future<>& run) {
  // The longest time there is, so that the screen doesn't go away before the run ends. Both
  // outcomes have to hide it.
  LoadingIconWithDark::show(std::numeric_limits<int>::max());
  return run.then(
      app(), [] { LoadingIconWithDark::hide(); },
      [](const Error& error) {
        LoadingIconWithDark::hide();
        DisplayErrorUtil::show(error);
      });
}

// The shop.

Future<Ref<Shop>> shuffledShop() {
  // Each shuffle uses a ticket, so a long run needs a good stock of them. The new shop comes back
  // with the result and may be null.
  return $userData()
      .useFushigi(ItemInfoUtil::shuffleTicket())
      .chain(app(), [](const UserDataService::FushigiResult& result) { return result.shop; });
}

void toastPurchase(const ShopItem& slot) {
  Toast::show("購入: " + slot.itemInfo()->name, 3);
}

// A rank without any items counts as complete, since all_of is true for an empty list.
bool hasGotRank(int rank) {
  return std::ranges::all_of(Master::itemInfoManager()->findItemInfoByShopLevel(rank),
                             [](const auto& item) { return UserData::viewer()->isGot(*item); });
}

// Shuffles, buys whatever lies in the first slot, and only then looks whether the rank is
// complete. Even a rank that is complete already therefore costs one shuffle and one purchase.
// There is no limit to the rounds; an empty shop or a failed call ends them.
Future<> buyUntilRankIsComplete(int rank) {
  return shuffledShop().chain(app(), [rank](const Ref<Shop>& shop) {
    if (!shop || shop->items.empty()) return Futures::error(Error("おみせに商品がありません。"));
    Ref<ShopItem> slot = shop->items.front();
    return $shop().buy(slot).chain(app(), [=] {
      toastPurchase(*slot);
      ++rankPurchases;
      return hasGotRank(rank) ? Futures::success() : buyUntilRankIsComplete(rank);
    });
  });
}

Future<> buyWhatIsNew(const Shop& shop) {
  // A copy, so that the filter doesn't take slots out of the shop itself.
  auto slots = shop.items;
  std::erase_if(slots, [](const Ref<ShopItem>& slot) {
    // The test for a missing item has to stand before isGot, which is handed the item by
    // reference.
    return slot->lock() || slot->soldOut() || !slot->itemInfo() ||
           UserData::viewer()->isGot(*slot->itemInfo());
  });
  return inTurn(slots, [](const Ref<ShopItem>& slot) {
    toastPurchase(*slot);
    // A purchase that fails is shown and then counts as done, so the remaining slots still get
    // their turn.
    return $shop().buy(slot).withoutValue().recover(
        app(), [] { return TamveloDialog::showAlert("", "不明なエラーが発生しました"); });
  });
}

// The first round takes the shop as the caller hands it over, later ones take a shuffled one. The
// level is compared after buying, so the new things on offer are bought once even if the goal was
// reached before.
Future<> buyUntilLevel(const Future<Ref<Shop>>& coming, int level) {
  return coming.chain(app(), [](const Ref<Shop>& shop) { return buyWhatIsNew(*shop); })
      .chain(app(), [level] {
        if (UserData::viewer()->shopLevel >= level) return Futures::success();
        Toast::show("シャッフル", 3);
        return buyUntilLevel(shuffledShop(), level);
      });
}

// The atelier.

Future<> topUpMiles() {
  // Below 100 miles it adds a fixed 900 rather than filling up to a mark: 40 become 940, and 100
  // stay as they are.
  return UserData::viewer()->mile < 100 ? $debug().addMile(900).withoutValue() : Futures::success();
}

Future<> topUpKmoney() {
  if (UserData::viewer()->kmoney >= 10000) return Futures::success();
  return $debug().addKmoney(10000).withoutValue();
}

// A trip already under way is left as it is, and no time is skipped for it.
Future<> goOutAndSkipTheWay() {
  if (UserData::viewer()->travel.travelInfoId != TravelInfo::ID_NO_TRAVEL)
    return Futures::success();
  auto places = Master::findAvailableTravelInfo();
  if (places.empty()) return Futures::error(Error("行けるおでかけ先がありません。"));
  auto place = RandomUtil::oneOf(places);
  return $travel()
      .startMileTravel(*place, nullptr, nullptr)
      .chain(app(),
             [place] {
               Toast::show(place->name, 10);
               // The place is passed along by each lambda, since the skip needs its travel time in
               // minutes. The clock is moved by the plain debug call and not by DebugTimeHelper,
               // whose restart would come in the middle of the run.
               return aSecond();
             })
      .chain(app(), [place] { return $debug().addDate(0, place->travelMin).withoutValue(); });
}

// The first candidate goes to the player, the second and third to the other two places, with minus
// 1 where the list is too short. Candidates 11 and 12 give the list with 11, then 12, then minus
// 1; none at all give an empty list and minus 1 twice.
Future<> bringSouvenirs() {
  constexpr int None = -1;
  const std::vector<int> gifts = UserData::viewer()->travel.giftCandidates;
  auto gift = [&](size_t index) { return index < gifts.size() ? gifts[index] : None; };
  std::vector<int> own;
  if (!gifts.empty()) own.push_back(gifts.front());
  return $travel().completeTravel(own, gift(1), gift(2)).withoutValue();
}

// Picks the first recipe whose product is still short: fewer than 5 of a material, or none of
// anything else. The order is that of the product's id as text, so 100 comes before 20. Null means
// that nothing is worth making.
Ref<ItemInfoRecipe> recipeWorthMaking() {
  auto recipes = RecipeUtil::findMakableAndNoHaveRecipes();
  std::ranges::stable_sort(recipes, {},
                           [](const auto& recipe) { return QString::number(recipe->makeItemId); });
  for (const auto& recipe : recipes) {
    Ref<ItemInfo> made = recipe->makeItemInfo();
    if (made && ItemInfoUtil::getHaveItemNum(*made) < (ItemInfoUtil::isMaterial(*made) ? 5 : 1))
      return recipe;
  }
  return nullptr;
}

Future<> finishMaking(const QString& toast) {
  Toast::show(toast, 10);
  return aSecond().chain(app(), [] {
    // Read after the wait, because the record may have changed since the making began.
    const MakeItem& making = UserData::viewer()->makeItem;
    if (making.recipeId == ItemInfoRecipe::ID_NO_RECIPE) return Futures::success();  // made at once
    if (making.isEnd()) return $atelier().completeMakeItem().withoutValue();
    // Not ready yet, so the rest of the time is bought off with K-money; passUntilAtelierLevel
    // tops that up earlier in the round.
    return $atelier()
        .completeMakeItemImmediately(making.getImmediatelyCompleteKmoney())
        .withoutValue();
  });
}

// Whatever is already in the making is finished first, and then nothing new is begun until the
// next round. Without a recipe worth making the step succeeds, and the round goes on with travel
// alone.
Future<> makeSomething() {
  const MakeItem& making = UserData::viewer()->makeItem;
  if (making.recipeId != ItemInfoRecipe::ID_NO_RECIPE)
    return finishMaking(making.recipeInfo()->name + "を完了");
  Ref<ItemInfoRecipe> recipe = recipeWorthMaking();
  if (!recipe) return Futures::success();
  return aSecond()
      .chain(app(), [recipe] { return $atelier().startMakeItem(*recipe); })
      .chain(app(), [recipe] { return finishMaking(recipe->name + "製造"); });
}

// One round is a trip and a making, and the level is looked at before each, so a goal already
// reached costs nothing. Miles come before the trip that spends them. The player's record is
// fetched anew after the time skip, because bringSouvenirs reads the trip's gifts from it.
Future<> passUntilAtelierLevel(int goal) {
  int level = UserData::viewer()->atelierLevel;
  Toast::show(QStringLiteral("現在の工房レベルは%1です").arg(level), 15);
  if (level >= goal) return Futures::success();
  return topUpMiles()
      .chain(app(), aSecond)
      .chain(app(), topUpKmoney)
      .chain(app(), aSecond)
      .chain(app(), goOutAndSkipTheWay)
      .chain(app(), aSecond)
      .chain(app(), [] { return $userData().getSelf().withoutValue(); })
      .chain(app(), aSecond)
      .chain(app(), bringSouvenirs)
      .chain(app(), makeSomething)
      .chain(app(), [goal] { return passUntilAtelierLevel(goal); });
}

}  // namespace

// The closing dialog is chained, so it comes only after success; asLongRun has already shown any
// error.
Future<> DebugUtil::shopBuyAndCompleteRank(int rank) {
  return asLongRun(buyUntilRankIsComplete(rank)).chain(app(), [rank] {
    return TamveloDialog::showAlert(
        "", QStringLiteral("%1ランクをコンプしました。(回数:%2)").arg(rank).arg(rankPurchases));
  });
}

Future<> DebugUtil::changeShopLevel(int level) {
  const std::vector<int>& needed = Master::shopLvlUpNeedNum();
  // Keeps the index level minus 1 within the table. The refusal goes through asLongRun, so that it
  // is shown like any other error.
  if (level < 1 || level > static_cast<int>(needed.size())) {
    return asLongRun(Futures::error(Error("そのおみせレベルはありません。")));
  }
  const UserData& player = *UserData::viewer();
  // The table holds the number of collected items that each level asks for. If level 5 asks for 30
  // and 22 are collected, 8 are lacking, and one each of the first 8 items not yet got is added,
  // from level 1 upwards and only from levels below the goal.
  int lacking = needed[level - 1] - player.collectedItems;
  auto update = make<UpdateValues>();
  for (int below = 1; below < level; ++below) {
    for (const auto& item : Master::itemInfoManager()->findItemInfoByShopLevel(below)) {
      if (update->addItemSize() < lacking && !player.isGot(*item)) update->addItem(item->id, 1);
    }
  }
  return asLongRun(
      $userData().talk(update).chain(app(), [] { return Futures::delayed(0.1); }).chain(app(), [] {
        ClientStatus::instance().achivedCertIds.clear();
        ClientStatus::instance().save();
      }));
}

Future<> DebugUtil::shopBuyAndLevelup(int level) {
  // Shows the level the record really has, which may lie above the goal, as one round can buy
  // several things.
  return asLongRun(buyUntilLevel($shop().getShop(), level)).chain(app(), [] {
    return TamveloDialog::showAlert(
        "", QString::number(UserData::viewer()->shopLevel) + "になりました");
  });
}

// Runs without the busy screen, so the error has to be shown here.
Future<> DebugUtil::travelAndMakeAndLevelup(int atelierLevel) {
  return passUntilAtelierLevel(atelierLevel).onError(app(), [](const Error& error) {
    DisplayErrorUtil::show(error);
  });
}
