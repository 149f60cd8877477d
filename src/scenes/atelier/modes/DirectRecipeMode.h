#pragma once

#include "model/itemInfo/ItemInfoRecipe.h"
#include "scenes/atelier/modes/AtelierMode.h"

/// The one recipe for which the atelier was opened. The player makes it, or leaves.
class DirectRecipeMode : public AtelierMode {
 public:
  DirectRecipeMode(AtelierScene& scene, Ref<ItemInfoRecipe> recipe)
      : AtelierMode(scene), recipe_(std::move(recipe)) {}

  void enterMode() override;

 private:
  void onMake();

  Ref<ItemInfoRecipe> recipe_;
};
