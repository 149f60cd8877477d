#pragma once

#include "ui/reward/RecipeRewardDisplay.h"

/// What the recipes of a reward let the player make: the first eight, and how many more.
class CertBonusRecipeDisplay : public RecipeRewardDisplay {
 public:
  /// `autoClose`: whoever shows it closes it when the player comes back from the list.
  CertBonusRecipeDisplay(const std::vector<Ref<Item>>& bonus, bool bgDark, bool autoClose = false,
                         bool noShowMakeInfo = false)
      : RecipeRewardDisplay(bonus, noShowMakeInfo), bgDark_(bgDark), autoClose_(autoClose) {}

 protected:
  void setUp() override;
  void onReturned() override;

 private:
  bool bgDark_, autoClose_;
};
