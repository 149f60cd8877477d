#pragma once

#include "ui/reward/RecipeRewardDisplay.h"

/// Says that recipes come with an item. It leaves room above for the window of that item.
class CertBonusItemAndRecipeDisplay : public RecipeRewardDisplay {
 public:
  CertBonusItemAndRecipeDisplay(const std::vector<Ref<Item>>& bonus, bool bgDark)
      : RecipeRewardDisplay(bonus), bgDark_(bgDark) {}

 protected:
  void setUp() override {
    RecipeRewardDisplay::setUp();
    if (bgDark_) addDarkLayer();
    addFrame<CertBonusItemAndRecipeView>();
  }

 private:
  struct CertBonusItemAndRecipeView : ViewOf<CertBonusItemAndRecipeView> {
    static constexpr auto File = "ui/reward/item_and_recipes.svg";
    Part<Text> tfTitle{this, "tfTitle"};
    Part<TmButton> btnShowItems{this, "btnShowItems"}, closeBtn{this, "closeBtn"};
  };

  bool bgDark_;
};
