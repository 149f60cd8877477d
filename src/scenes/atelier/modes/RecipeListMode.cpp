/*
 * Shows one category's recipes and, for OSUSUME while the scene still has its fingers, points at
 * what to tap next. The left finger marks the first tab while another is active; otherwise the
 * right one marks a recipe, unless the info panel is open.
 */
#include "scenes/atelier/modes/RecipeListMode.h"

void RecipeListMode::enterMode() {
  TabbedListMode::enterMode();
  if (!scene_.rightFinger || category_ != RecipeCategory::OSUSUME) return;
  auto setPanelOpen = [this](bool isOpen) {
    isPanelOpen_ = isOpen;
    pointTheWay();
  };
  scene_.sigShowInfoPanel.add(this, [=] { setPanelOpen(true); });
  scene_.sigHideInfoPanel.add(this, [=] { setPanelOpen(false); });
  scene_.sigChangePage.add(this, &RecipeListMode::pointTheWay);  // also another tab or sort
  setPanelOpen(false);
}

void RecipeListMode::exitMode() {
  TabbedListMode::exitMode();
  if (!scene_.rightFinger) return;
  scene_.rightFinger->setVisible(false);
  scene_.leftFinger->setVisible(false);
}

void RecipeListMode::pointTheWay() {
  constexpr int FirstRecipeId = 16001;
  const TabButton& firstTab = *view().longTabs.front();
  $(scene_.leftFinger)
      .pos(firstTab.x() + firstTab.width() - 10, firstTab.y() + firstTab.height() / 2)
      .visible(!isFirstTabActive());

  $(scene_.rightFinger).pos(192, 179).visible(isFirstTabActive() && !isPanelOpen_);
  // Cells move with page and sort, so the finger is placed anew each time. If the recipe isn't
  // among them, it stays at the default spot set above.
  for (const Ref<ItemIconButton>& cell : scene_.buttons()) {
    auto entry = elementAs<Item>(cell->itemData);
    if (entry && entry->itemInfoId == FirstRecipeId) {
      scene_.rightFinger->setPosition(cell->x() - 60, cell->y() + 40);
    }
  }
}
