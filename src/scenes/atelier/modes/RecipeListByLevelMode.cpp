/*
 * Labels the tabs with atelier levels, one page at a time. Each turn of the page relabels the row
 * and pales whichever arrow has nowhere to go; the grid itself waits for a tap on a tab.
 */
#include "scenes/atelier/modes/RecipeListByLevelMode.h"

#include "model/player/UserData.h"
#include "ui/parts/PaleButton.h"

void RecipeListByLevelMode::enterMode() {
  TabbedListMode::enterMode();
  $(view().shortBtnArrowLeft).visible(true).onTouch(this, [this] { turnPage(-1); });
  $(view().shortBtnArrowRight).visible(true).onTouch(this, [this] { turnPage(1); });
  turnPage(0);
}

// Counts down from one above the atelier's level, that extra step becoming the 0. Level 10 gives
// 0, 10, 9 to 4 on page 0, then 3, 2, 1, and nothing on page 2, which is how `turnPage` finds the
// end.
std::vector<int> RecipeListByLevelMode::levelsOfPage(int atelierLevel, int page) {
  constexpr int Tabs = 8;
  std::vector<int> levels;
  int first = atelierLevel + 1 - Tabs * page;
  for (int level = first; level > std::max(first - Tabs, 0); --level) {
    levels.push_back(level > atelierLevel ? 0 : level);
  }
  return levels;
}

std::vector<Ref<RecipeKind>> RecipeListByLevelMode::kinds() const {
  std::vector<Ref<RecipeKind>> row;
  for (int level : levelsOfPage(UserData::viewer()->atelierLevel, page_)) {
    row.push_back(make<KindByAtelierLevel>(level));
  }
  return row;
}

void RecipeListByLevelMode::turnPage(int by) {
  page_ += by;
  labelTabs();
  enableOrPale(*view().shortBtnArrowLeft, page_ > 0);
  enableOrPale(*view().shortBtnArrowRight,
               !levelsOfPage(UserData::viewer()->atelierLevel, page_ + 1).empty());
}
