/*
 * Translates between a SmallObjOrder and the active one of three tabs by position in the group, so
 * the tabs have to be added in the order of the enum's values.
 */
#include "scenes/deco/panel/SmallObjOrderButton.h"

void SmallObjOrderButton::setUp() {
  ViewOf::setUp();
  group_ = keep(make<TabButtonGroup>());
  for (const Ref<TabButton>& tab : {front_.ref(), behindTable_.ref(), behindObj_.ref()}) {
    group_->addTabButton(tab);
  }
  group_->sigChange.add(this, [this] {
    const auto& tabs = group_->buttons();
    sigChange.dispatch(SmallObjOrder(std::ranges::find(tabs, group_->activeTab()) - tabs.begin()));
  });
  setVisible(false);
}

void SmallObjOrderButton::show(SmallObjOrder state, double x) {
  group_->setActiveTab(group_->buttons()[static_cast<int>(state)]);
  // The tab is set by now; touch areas need renewing only after a move or a return from hiding.
  if (visible() && x == this->x()) return;
  setX(x);
  setVisible(true);
  for (const Ref<TabButton>& tab : group_->buttons()) tab->refreshTouchArea();
}

void SmallObjOrderButton::hide() {
  setVisible(false);
  group_->removeTouchArea();
}
