#pragma once

#include "model/itemInfo/ItemInfoRecipe.h"

/// What the keeper of the atelier says.
class UniverseSerifuHolder {
 public:
  UniverseSerifuHolder() = delete;

  /// A greeting or a piece of advice, by chance.
  static QString choiceAtCategoryList();
  static QString choiceAtStartMaking(const ItemInfoRecipe& recipe) {
    return "では…、\n" + recipe.makeItemInfo()->name + "の製造を開始するとしましょうか。";
  }
  static QString choiceAtComplete(const ItemInfoRecipe& recipe) {
    return recipe.makeItemInfo()->name + "ができましたよ。\n受け取ってください。";
  }
};
