#pragma once

#include "scenes/atelier/RecipeCategory.h"
#include "scenes/atelier/modes/TabbedListMode.h"

/// The recipes of one category. Before the player's first making, a finger shows him the way.
class RecipeListMode : public TabbedListMode {
 public:
  RecipeListMode(AtelierScene& scene, RecipeCategory category)
      : TabbedListMode(scene, scene.view().longTabs), category_(category) {}

  void enterMode() override;

 private:
  void exitMode() override;
  std::vector<Ref<RecipeKind>> kinds() const override { return getKinds(category_); }
  void pointTheWay();

  RecipeCategory category_;
  bool isPanelOpen_ = false;
};
