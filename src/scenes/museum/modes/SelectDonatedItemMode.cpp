/*
 * Fills the museum's grid with one kind of material at a time, chosen by tabs. Each tab carries
 * its index into MaterialKindHolder::DATA, written on entry and read back when the tab group
 * reports a change. Both ways end in changeKind, which builds the grid's entries anew.
 */
#include "scenes/museum/modes/SelectDonatedItemMode.h"

#include "scenes/museum/MaterialKind.h"
#include "util/TextFieldHelper.h"

void SelectDonatedItemMode::setUp() {
  tabs_ = keep(make<TabButtonGroup>());
  for (const Ref<TabButton>& tab : view().tabs) tabs_->addTabButton(tab);
  tabs_->sigChange.add(
      this, [this] { changeKind(MaterialKindHolder::DATA[tabs_->activeTab()->data.toInt()]); });
}

void SelectDonatedItemMode::enterMode() {
  view().point_header->setVisible(true);
  // The tabs are indexed unchecked, so the view must have at least as many of them as DATA has
  // kinds.
  for (int i = 0; i < std::ssize(MaterialKindHolder::DATA); ++i) {
    TabButton& tab = *view().tabs[i];
    TextFieldHelper::setTextInContainer(tab, MaterialKindHolder::DATA[i].displayText);
    tab.data = i;
    tab.setVisible(true);
    tab.refreshTouchArea();
  }
  // The first tab only looks chosen, so a tap on it leads back to its first page.
  tabs_->allDeselect();
  view().tabs.front()->activate();
  changeKind(MaterialKindHolder::DATA[0]);
  view().btnReturn->setVisible(true);
  scene_.setGridVisible(true);
}

void SelectDonatedItemMode::exitMode() {
  view().point_header->setVisible(false);
  view().btnReturn->setVisible(false);
  view().hideTabs();
  scene_.setGridVisible(false);
}

void SelectDonatedItemMode::changeKind(const MaterialKind& kind) {
  scene_.refreshItemIconButtons(
      MuseumHelper::createCheckableMuseumItems(kind.getMuseumDonations(), kind.sortOption));
}
