/*
 * Ties a row of tabs to the grid: a tap on a tab shows the recipes of the kind stored in its
 * `data`. The tab group is built on each entry and disposed of on exit, while `shownKind_`
 * outlives both.
 */
#include "scenes/atelier/modes/TabbedListMode.h"

#include "model/player/UserData.h"
#include "scenes/atelier/modes/BatchWishlistMode.h"
#include "scenes/atelier/modes/CategoryListMode.h"

void TabbedListMode::enterMode() {
  group_ = make<TabButtonGroup>();
  for (const Ref<TabButton>& tab : tabs_) group_->addTabButton(tab);
  group_->sigChange.add(this, [this] {
    auto kind = group_->activeTab()->data.toObject<RecipeKind>();
    showKind(kind);
  });
  // Only the first entry fills the grid here, so `kinds()` must not be empty then.
  if (shownKind_.isEmpty()) showKind(kinds().front());
  labelTabs();

  scene_.setGridVisible(true);
  view().hideSerifu();
  view().btnSort->setVisible(true);
  $(view().btnReturn).visible(true).onTouch(this, [this] {
    scene_.changeMode(make<CategoryListMode>(scene_));
  });
  $(view().btnBatchWish).visible(true).onTouch(this, [this] {
    scene_.changeMode(make<BatchWishlistMode>(scene_, Ref<AtelierMode>(this)));
  });
}

void TabbedListMode::exitMode() {
  group_->allDeselect();
  group_->dispose();
  view().hideTabs();
  scene_.setGridVisible(false);
}

void TabbedListMode::labelTabs() {
  group_->allDeselect();
  std::vector<Ref<RecipeKind>> row = kinds();
  for (size_t i = 0; i < tabs_.size(); ++i) {
    if (i >= row.size()) {
      tabs_[i]->setVisible(false);
      tabs_[i]->removeTouchArea();
      continue;
    }
    tabs_[i]->data = row[i];
    AtelierSceneView::showTab(*tabs_[i], row[i]->displayText);
    // Compared by caption, because `kinds()` may make new objects at each call. After
    // `allDeselect`, no tab is chosen when the shown kind isn't in the row.
    if (row[i]->displayText == shownKind_) group_->setActiveTab(tabs_[i]);
  }
}

void TabbedListMode::showKind(const Ref<RecipeKind>& kind) {
  shownKind_ = kind->displayText;
  scene_.refreshItemIconButtons(kind->getAvailableRecipes(), kind->defaultSort);
}
