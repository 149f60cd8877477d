#pragma once

#include "scenes/development/DevelopmentListScene.h"
#include "scenes/development/items/ItemCheckList.h"

/// Combinations of clothes and furniture. The one that is chosen is given to the player and
/// equipped, and at home the creature shows how fast the room runs with it.
class DebugItemScene : public DevelopmentListScene {
 public:
  explicit DebugItemScene(std::vector<ItemCombination> combinations)
      : combinations_(std::move(combinations)) {}

 protected:
  QString rowLayout() const override;
  int rowGap() const override { return 12; }
  void fillLists() override;

 private:
  void tryOut(const ItemCombination& combination);

  const std::vector<ItemCombination> combinations_;
};
