/*
 * Changes the player's record through the services, after looking up items in the master data and
 * amounts in the viewer's present record. Single short cuts return their call, with a toast or an
 * alert chained to it where there is something to tell. Those for many names build a list of
 * BatchStep and leave it to runBatch, which takes one step after another and turns the outcome
 * into a bool.
 */
#include "scenes/development/cheats/DebugUtil.h"

#include "async/Futures.h"
#include "helper/item/CheckableItem.h"
#include "helper/item/EventUtil.h"
#include "helper/item/ItemInfoUtil.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/player/FlagId.h"
#include "model/player/UpdateValues.h"
#include "platform/base/App.h"
#include "scenes/development/InTurn.h"
#include "service/DebugService.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/activity/AtelierService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"
#include "zel/util/RandomUtil.h"

namespace {

// The toast comes only after success; a failure passes through to the caller. The text is captured
// as a bare pointer, so it has to outlive the call, as a literal does.
template <class T>
Future<> toastAfter(const Future<T>& call, const char* text, int seconds = 3) {
  return call.chain(app(), [=] { Toast::show(text, seconds); });
}

Future<> announceAfter(const AnyFuture& call, const QString& gain) {
  return call.chain(app(), [=] { return TamveloDialog::showAlert("", gain + "をゲット！"); });
}

Ref<ItemInfo> itemNamed(const QString& name) {
  return Master::itemInfoManager()->findItemInfoByName(name);
}

// A recipe can bear the same name as the thing it makes, so the search is confined to the recipe
// class here.
Ref<ItemInfo> recipeNamed(const QString& name) {
  return Master::itemInfoManager()->findItemInfoByName(name, &classOf<ItemInfoRecipe>());
}

// A lookup that found nothing arrives as null and becomes a failed future, which is how a batch
// learns of an unknown name. A negative number takes items away.
Future<> grant(const Ref<ItemInfo>& item, int num) {
  return item ? $debug().addItem(item->id, num).withoutValue() : Futures::error(Error("error"));
}

// Materials marked noGive are kept. With nothing to discard the server isn't called at all.
Future<> discardCommonMaterials() {
  std::vector<int> ids;
  for (const auto& piece : ItemInfoUtil::getMaterialCheckableItems()) {
    if (!piece->itemInfo().as<ItemInfoMaterial>()->noGive) ids.push_back(piece->itemInfoId);
  }
  return ids.empty() ? Futures::success() : $atelier().discardMaterials(ids).withoutValue();
}

// The gap has a sign, so a surplus is taken away just as a lack is filled: wanting 500 miles with
// 620 in hand calls add with minus 120. Only a gap of zero makes no call.
template <class Add>
Future<> closeGap(int gap, Add add) {
  return gap == 0 ? Futures::success() : add(gap).withoutValue();
}

/// What a batch does for one name.
struct BatchStep {
  // Held as a function, not as a future, so that the call starts when the step's turn comes and
  // not while the list is being built.
  std::function<Future<>()> run;
  QString done, failed;
  std::function<bool()> isNeedless = [] { return false; };
};

// The toasts only look on: the outcome of a step passes through them, so a failure still ends the
// walk. Only then does recover turn it into false, which lets the closing dialog tell a finished
// batch from a broken one and makes the returned future succeed either way.
DebugUtil::Batch runBatch(std::vector<BatchStep> steps) {
  auto take = [](const BatchStep& step) -> Future<> {
    // Asked at the step's turn, so it sees what earlier steps have brought. A needless step counts
    // as done, without a toast.
    if (step.isNeedless()) return Futures::success();
    return step.run().then(
        app(), [step] { Toast::show(step.done, 2); }, [step] { Toast::show(step.failed, 20); });
  };
  return inTurn(std::move(steps), take)
      .chain(app(), [] { return true; })
      .recover(app(), [] { return false; })
      .then(app(), [](bool isThrough) {
        TamveloDialog::showAlert(
            "", isThrough ? "アイテム追加が完了しました。" : "アイテム追加を途中で中止しました。");
      });
}

BatchStep adding(const QString& name, int num, bool allowVipShop) {
  return {[=] { return DebugUtil::addItem(name, num, false, allowVipShop); },
          name + "を" + QString::number(num) + "個、追加", name + "の追加に失敗しました"};
}

}  // namespace

// Exactly 50 still feeds; from 51 on nothing is sent.
Future<> DebugUtil::eatIfHungry() {
  if (UserData::viewer()->hungry > 50) return Futures::later();
  return toastAfter($userData().eat(Master::getItemInfoById(0).as<ItemInfoFood>()),
                    "ごはんをあげました");
}

Future<> DebugUtil::bathIfDirty() {
  if (UserData::viewer()->clean > 50) return Futures::later();
  return toastAfter($userData().bath(Master::getItemInfoById(7000).as<ItemInfoBath>()),
                    "おふろにいれました");
}

Future<> DebugUtil::strokeIfEnable() {
  if (!UserData::viewer()->isStrokeable()) return Futures::later();
  return toastAfter($userData().stroke(), "なでました");
}

// Takes effect from a fatigue of 65, and only if at least one water is in stock, since the call
// uses it up.
Future<> DebugUtil::genkiWaterIfTired() {
  constexpr int Water = ItemInfoFushigi::ID_GENKI_WATER;
  const UserData& player = *UserData::viewer();
  if (player.fatigue < 65 || player.getHaveItemNum(Water) < 1) return Futures::later();
  return toastAfter($userData().useFushigi(Master::getItemInfoById(Water).as<ItemInfoFushigi>()),
                    "疲れ回復", 5);
}

// Plays out a full round of strokes: each one draws a number and pays unless that exceeds the
// bonus rate. The first maxFriendNum strokes pay double. With 10 strokes, 3 friends, a bonus of 5
// and every draw a hit, the sum is 3 times 10 plus 7 times 5, which is 65.
Future<> DebugUtil::addTolmiLikeNadebonus() {
  const UserData& player = *UserData::viewer();
  int sum = 0;
  for (int stroke = 0; stroke < player.maxStrokePower; ++stroke) {
    if (RandomUtil::generateInt(0, 100) > player.strokeBonusRate) continue;
    sum += player.strokeBonusTolmi * (stroke < player.maxFriendNum ? 2 : 1);
  }
  return announceAfter($debug().addTolmi(sum), QString::number(sum) + "G");
}

// About three times in four nothing comes, and that counts as success. Otherwise one item is drawn
// from those of the shop levels reached so far that the player has never got.
Future<> DebugUtil::addItemLikePresent() {
  if (RandomUtil::generateInt(0, 100) > 25) return Futures::success();
  const UserData& player = *UserData::viewer();
  ItemInfoManager::Infos candidates;
  for (int level = 1; level <= player.shopLevel; ++level) {
    for (const auto& item : Master::itemInfoManager()->findItemInfoByShopLevel(level)) {
      if (!player.isGot(*item)) candidates.push_back(item);
    }
  }
  // Whoever has got everything up to his level gets no present; the draw below needs at least one
  // candidate.
  if (candidates.empty()) return Futures::success();
  auto present = RandomUtil::oneOf(candidates);
  return announceAfter(grant(present, 1), present->name);
}

Future<> DebugUtil::completeTutorial() {
  auto update = make<UpdateValues>();
  update->exp = 100;
  update->tolmi = 40'000'000;
  update->addItem(ItemInfoUtil::shuffleTicket()->id, 255);
  update->flags = {FlagId::CHOICE_LOGIN_OR_NOT_LOGIN, FlagId::DONE_INPUT_INVITE,
                   FlagId::COMPLETE_OPENING_TUTORIAL, FlagId::COMPLETE_FIRST_WORK};
  return $userData().talk(update).withoutValue();
}

Future<> DebugUtil::completeAtelierTutorial() {
  auto update = make<UpdateValues>();
  update->flags = {
      FlagId::DECO_TUTORIAL_DONE_KURAGE_TALK,   FlagId::DECO_TUTORIAL_DONE_FIRST_TRAVEL,
      FlagId::DECO_TUTORIAL_DONE_UNIVERSE_TALK, FlagId::DECO_TUTORIAL_DONE_START_MAKE,
      FlagId::DECO_TUTORIAL_DONE_COMPLETE_MAKE, FlagId::DECO_TUTORIAL_DONE_LAYOUT_DECO,
      FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END};
  return $userData().talk(update).withoutValue();
}

// Each step is a function, so its gap is worked out from the record as it stands when its turn
// comes. Values above the target are brought down to it: 2300 friendship points give a gap of
// minus 300. A failed step keeps the later ones from running.
Future<> DebugUtil::initializeForTestPlay() {
  auto miles = [] {
    return closeGap(500 - UserData::viewer()->mile, [](int gap) { return $debug().addMile(gap); });
  };
  auto friendship = [] {
    return closeGap(2000 - UserData::viewer()->friendPoint,
                    [](int gap) { return $debug().addFriendPoint(gap); });
  };
  auto water = [] {
    return closeGap(99 - UserData::viewer()->getHaveItemNum(ItemInfoFushigi::ID_GENKI_WATER),
                    [](int gap) { return $debug().addItem(ItemInfoFushigi::ID_GENKI_WATER, gap); });
  };
  auto noAds = [] {
    // Counted from the game's clock, which the time cheats may have moved, and not from the
    // device's.
    return $debug().updateHideAdExpire(DateUtil::addDay(GameClock::now(), 365)).withoutValue();
  };
  return discardCommonMaterials()
      .chain(app(), miles)
      .chain(app(), friendship)
      .chain(app(), water)
      .chain(app(), noAds);
}

Future<> DebugUtil::addItem(const QString& name, int num, bool allowRecipe, bool allowVipShop) {
  return grant(
      Master::itemInfoManager()->findItemInfoByName(name, nullptr, allowRecipe, allowVipShop), num);
}

// An unknown name counts as none owned, and none owned is a success without a call. This lets
// decItems run through names that have no recipe or that the player lacks. Owning 7 grants minus
// 7.
Future<> DebugUtil::decItem(const QString& name, bool isRecipe) {
  Ref<ItemInfo> item = isRecipe ? recipeNamed(name) : itemNamed(name);
  int owned = item ? UserData::viewer()->countItem(item->id) : 0;
  return owned > 0 ? grant(item, -owned) : Futures::success();
}

// Takes away exactly one without looking at what is owned. Unlike decItem it fails on an unknown
// recipe, which stops a batch at that name.
Future<> DebugUtil::removeRecipe(const QString& name) {
  return grant(recipeNamed(name), -1);
}

DebugUtil::Batch DebugUtil::addItems(const Amounts& records) {
  std::vector<BatchStep> steps;
  for (const auto& [name, num] : records) steps.push_back(adding(name, num, false));
  return runBatch(steps);
}

DebugUtil::Batch DebugUtil::addItemNames(const QStringList& names) {
  std::vector<BatchStep> steps;
  for (const QString& name : names) {
    // The stock is looked up when the step's turn comes, not now. An unknown name isn't needless,
    // so it goes on to the adding, which fails and reports it.
    steps.emplace_back(adding(name, 1, true)).isNeedless = [name] {
      Ref<ItemInfo> item = itemNamed(name);
      return item && ItemInfoUtil::getHaveItemNum(*item) > 0;
    };
  }
  return runBatch(steps);
}

// Two removals stand behind each name, the item first and then the recipe of the same name. They
// share one pair of messages, and the recipe is left alone if the first removal fails.
DebugUtil::Batch DebugUtil::decItems(const QStringList& names) {
  std::vector<BatchStep> steps;
  for (const QString& name : names) {
    steps.push_back(
        {[=] { return decItem(name).chain(app(), [=] { return decItem(name, true); }); },
         name + "の所持数を0にしました", name + "の除去に失敗しました"});
  }
  return runBatch(steps);
}

DebugUtil::Batch DebugUtil::removeRecipes(const QStringList& names) {
  std::vector<BatchStep> steps;
  for (const QString& name : names) {
    steps.push_back({[=] { return removeRecipe(name); }, name + "のレシピを削除",
                     name + "の追加に失敗しました"});
  }
  return runBatch(steps);
}

DebugUtil::Batch DebugUtil::decCurrentEventItemsAndRecipes() {
  QStringList names;
  // Ids that the master data lacks are passed over. The rest go on by name, so that decItems finds
  // the recipes as well.
  for (int id : EventUtil::eventItems()) {
    if (Ref<ItemInfo> item = Master::getItemInfoById(id)) names << item->name;
  }
  return decItems(names);
}

// Needs are summed by material over all names before anything is added, so each material makes a
// single step. A recipe that takes 3 of something, named twice, adds 6 at once. An unknown name
// drops the sums gathered so far; an item without a recipe is only announced and skipped.
DebugUtil::Batch DebugUtil::addMaterialsForMakeItem(const QStringList& names) {
  std::map<QString, int> totals;
  for (const QString& name : names) {
    Ref<ItemInfo> item = itemNamed(name);
    if (!item) return addItems({{name, 1}});  // which fails, and says so
    Ref<ItemInfoRecipe> recipe = Master::getRecipeByItemInfo(*item);
    if (!recipe) {
      Toast::show("存在しないレシピがあります。", 3);
      continue;
    }
    for (const auto& needed : recipe->needItems) totals[needed->name()] += needed->num;
  }
  return addItems(Amounts(totals.begin(), totals.end()));
}
