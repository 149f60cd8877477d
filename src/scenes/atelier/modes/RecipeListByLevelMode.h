#pragma once

#include "scenes/atelier/modes/TabbedListMode.h"

/// The recipes by the level that brought them, from the atelier's present one down, eight tabs to a
/// page. The very first tab has those that no level brings.
class RecipeListByLevelMode : public TabbedListMode {
 public:
  explicit RecipeListByLevelMode(AtelierScene& scene)
      : TabbedListMode(scene, scene.view().shortTabs) {}

  void enterMode() override;

  /// Of a page's tabs; 0 for the special one.
  static std::vector<int> levelsOfPage(int atelierLevel, int page);

 private:
  std::vector<Ref<RecipeKind>> kinds() const override;
  void turnPage(int by);

  int page_ = 0;
};
