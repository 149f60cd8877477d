/*
 * Checks a recipe against the player's data and the game clock, and answers with the first reason
 * that forbids making it. `refusal` and `directRefusal` join the same two helpers, one for the use
 * of the recipe and one for its cost, but ask in a different order.
 */
#include "scenes/atelier/MakeRules.h"

#include "helper/item/AtelierHelper.h"
#include "helper/player/DecoTutorialStatus.h"
#include "zel/time/GameClock.h"

namespace {

QString refusalForUse(const ItemInfoRecipe& recipe) {
  // Until the first making is completed this outranks the other checks here, and only item 13000
  // gets past it.
  if (!DecoTutorialStatus::doneCompleteMake() &&
      recipe.makeItemId != MakeRules::FIRST_MAKE_ITEM_ID) {
    return "まずはマカロン(赤)をつくりましょう！";
  }
  if (!recipe.isDuring(GameClock::now())) return "そのレシピは、いまは使えません。";
  if (!recipe.isOverAvailableTimes()) return {};
  return recipe.name + QString("は既に%1個、製造しています。\nこれ以上は製造できません。")
                           .arg(recipe.availableTimes);
}

QString refusalForCost(const ItemInfoRecipe& recipe) {
  if (!AtelierHelper::hasAllItem(recipe.needItems)) return "材料がたりません";
  if (UserData::viewer()->tolmi < recipe.needTolmi) return "トルミ(T)がたりません";
  return {};
}

}  // namespace

QString MakeRules::shortfall(const ItemInfoRecipe& recipe) {
  if (!AtelierHelper::hasAllItem(recipe.needItems)) return "材料がたりません";
  if (UserData::viewer()->tolmi < recipe.needTolmi) return "お金がたりません";
  if (UserData::viewer()->level < recipe.needLevel()) return "レベルがたりません";
  return {};
}

QString MakeRules::refusal(const ItemInfoRecipe& recipe) {
  if (QString refusal = refusalForUse(recipe); !refusal.isEmpty()) return refusal;
  if (UserData::viewer()->isMaking()) {
    return "既にアイテムを製造中です。\n製造は1個ずつしか行うことができません。";
  }
  return refusalForCost(recipe);
}

// A making in progress is named first here. For a recipe out of its period, a busy player reads
// that he is busy, where `refusal` would tell him of the period.
QString MakeRules::directRefusal(const ItemInfoRecipe& recipe) {
  if (UserData::viewer()->isMaking()) {
    return "既にアイテムを製造中です。製造は1個ずつしか行うことができません。";
  }
  QString refusal = refusalForUse(recipe);
  return refusal.isEmpty() ? refusalForCost(recipe) : refusal;
}

bool MakeRules::canAfford(const ItemInfoRecipe& recipe) {
  return refusalForCost(recipe).isEmpty();
}
