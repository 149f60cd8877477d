/*
 * Takes the clothes tab out of the inherited picture and moves the two tabs after it, captions
 * included, to close the gap.
 */
#include "scenes/deco/lists/SelectItemWhenLayoutScene.h"

void SelectItemWhenLayoutScene::initialize() {
  SelectItemScene::initialize();
  // Measured while both tabs are there: with clothes at 100 and CDs at 180 the gap is 80, and CDs
  // land on 100.
  double gap = view_->tabCd->x() - view_->tabClothes->x();
  view_->tabClothes->removeFromParent();
  for (TabButton* tab : {view_->tabCd.get(), view_->tabSearch.get()}) {
    tab->setX(tab->x() - gap);
    tab->accessory()->setX(tab->accessory()->x() - gap);
  }
}
