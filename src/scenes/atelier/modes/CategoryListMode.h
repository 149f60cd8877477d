#pragma once

#include "scenes/atelier/modes/AtelierMode.h"

/// The keeper greets, beside the buttons that lead to the lists of recipes, and back to what is
/// being made.
class CategoryListMode : public AtelierMode {
 public:
  explicit CategoryListMode(AtelierScene& scene) : AtelierMode(scene) {}

  void enterMode() override;

 private:
  void exitMode() override;
};
