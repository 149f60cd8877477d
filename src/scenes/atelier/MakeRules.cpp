#include "scenes/atelier/MakeRules.h"

#include "helper/item/AtelierHelper.h"
#include "helper/player/DecoTutorialStatus.h"

namespace {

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
  if (!DecoTutorialStatus::doneCompleteMake() && recipe.makeItemId != FIRST_MAKE_ITEM_ID) {
    return "まずはマカロン(赤)をつくりましょう！";
  }
  if (recipe.isOverAvailableTimes()) {
    return recipe.name + QString("は既に%1個、製造しています。\nこれ以上は製造できません。")
                             .arg(recipe.availableTimes);
  }
  if (UserData::viewer()->isMaking()) {
    return "既にアイテムを製造中です。\n製造は1個ずつしか行うことができません。";
  }
  return refusalForCost(recipe);
}

QString MakeRules::directRefusal(const ItemInfoRecipe& recipe) {
  if (UserData::viewer()->isMaking()) {
    return "既にアイテムを製造中です。製造は1個ずつしか行うことができません。";
  }
  return refusalForCost(recipe);
}

bool MakeRules::canAfford(const ItemInfoRecipe& recipe) {
  return refusalForCost(recipe).isEmpty();
}
