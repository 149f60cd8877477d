#pragma once

#include "model/Master.h"
#include "scenes/select/sort/Sort.h"

/// One tab of the atelier: its caption, and which recipes belong there now.
class RecipeKind : public Object {
 public:
  const QString displayText;
  /// In place of the player's own, when he taps the tab. Mostly null.
  const Ref<Sort> defaultSort;

  /// A new list for the grid, with an unticked `CheckableItem` for each recipe.
  ValueList getAvailableRecipes() const;

 protected:
  explicit RecipeKind(QString displayText, Ref<Sort> defaultSort = nullptr)
      : displayText(std::move(displayText)), defaultSort(std::move(defaultSort)) {}
  virtual Master::Recipes find() const = 0;
};

/// Those that make items of one class.
class KindByType : public RecipeKind {
 public:
  KindByType(QString displayText, const ClassInfo& itemInfoClass)
      : RecipeKind(std::move(displayText)), itemInfoClass_(itemInfoClass) {}

 private:
  Master::Recipes find() const override {
    return Master::findAvailableRecipeByItemInfo(itemInfoClass_);
  }

  const ClassInfo& itemInfoClass_;
};

class KindByFunction : public RecipeKind {
 public:
  using Query = Master::Recipes (*)();
  KindByFunction(QString displayText, Query func, Ref<Sort> defaultSort = nullptr)
      : RecipeKind(std::move(displayText), std::move(defaultSort)), func_(func) {}

 private:
  Master::Recipes find() const override { return func_(); }

  Query func_;
};

/// Those that a level of the atelier brings for good. Level 0 has those that the player was given.
class KindByAtelierLevel : public RecipeKind {
 public:
  explicit KindByAtelierLevel(int level)
      : RecipeKind(level == 0 ? "特殊" : QString::number(level)), level(level) {}

  const int level;

 private:
  Master::Recipes find() const override;
};
