#pragma once

#include "scenes/atelier/modes/AtelierMode.h"

/// The keeper greets, beside the buttons that lead to the lists of recipes.
class CategoryListMode : public AtelierMode {
 public:
  /// The making button leads back to what is being made.
  CategoryListMode(AtelierScene& scene, bool visibleMakingButton)
      : AtelierMode(scene), visibleMakingButton_(visibleMakingButton) {}

  void enterMode() override;

 private:
  void exitMode() override;

  bool visibleMakingButton_;
};
