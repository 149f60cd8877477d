/*
 * Fills the atelier's grid with recipes and handles what follows when one is chosen. A list comes
 * in through `refreshItemIconButtons`, and the overrides turn each entry into the item that its
 * recipe makes. A selection arrives in `refreshInfoView`, which opens the main panel and the side
 * panels; from there `onMake` hands the recipe to `StartMakeMode`. `initializeRecipes` has to run
 * before the rest, because closing the panel uses the side panels that it creates.
 */
#include "helper/item/RecipeUtil.h"
#include "helper/party/PartyHelper.h"
#include "helper/reward/CertUtil.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/ItemInfoWishRecipe.h"
#include "model/player/UserData.h"
#include "scenes/atelier/AtelierInfoPanel.h"
#include "scenes/atelier/AtelierScene.h"
#include "scenes/atelier/GuestWishInfoPanel.h"
#include "scenes/atelier/ItemParameterPanel.h"
#include "scenes/atelier/MakeRules.h"
#include "scenes/atelier/RecipeNeedItemsScene.h"
#include "scenes/atelier/modes/StartMakeMode.h"
#include "scenes/select/ItemPanelUtil.h"
#include "scenes/select/wishlist/BatchAddWishlistHelper.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "ui/reward/CertInfoPanel.h"

void AtelierScene::initializeRecipes() {
  for (const Ref<ItemIconButton>& cell : buttons()) {
    // Five cells to a row: index 7 is column 2 of row 1, so it stands at x = 348 + 2 * 121 = 590,
    // y = 142 + 138 = 280.
    QPointF place = AtelierSceneView::cellPlace(cell->index);
    cell->setPosition(place.x(), place.y());
  }
  initializeSortButton(view_->btnSort);
  batchAddWishlistHelper_ = keep(make<BatchAddWishlistHelper>(*this, *this));
  certInfoPanel_ = addChild(make<CertInfoPanel>());
  certInfoPanel_->setPosition(337, 440);
  guestInfoPanel_ = addChild(make<GuestWishInfoPanel>());
  guestInfoPanel_->setPosition(430, 440);
  itemParameterPanel_ = addChild(make<ItemParameterPanel>());
  // Has to come last: hiding the grid runs `closeInfoPanel`, which uses the three side panels
  // without a null test. Only the main panel may still be missing then.
  setGridVisible(false);
}

// The grid.

void AtelierScene::setGridVisible(bool visible) {
  // Remembered because `refreshButtons` can run later, while the grid is hidden, and must not
  // bring the cells back.
  isGridVisible_ = visible;
  if (!visible) closeInfoPanel();
  setAllButtonVisible(visible);
  view_->tray->setVisible(visible);
  view_->cursorLeft->setVisible(visible);
  view_->cursorRight->setVisible(visible);
  view_->tfPage->setVisible(visible);
  view_->text_no_item->setVisible(visible && datas().empty());
}

// The player's own sort is saved, replaced while `changeItems` runs, and put back, so a one-off
// order doesn't carry over to the next list. Without `sortOnce` the last call sets what was
// current already.
void AtelierScene::refreshItemIconButtons(ValueList recipes, const Ref<Sort>& sortOnce) {
  Ref<Sort> own = currentSort();
  if (sortOnce) setCurrentSort(sortOnce);
  ignoreSortEventItemHead = bool(sortOnce);
  changeItems(std::move(recipes));
  ignoreSortEventItemHead = false;
  setCurrentSort(own);
}

// The base goes first, so that hiding the cells has the last word over whatever it did to them.
// The notice for an empty list is worked out again here because the data may have changed since
// `setGridVisible`.
void AtelierScene::refreshButtons() {
  SelectItemBaseScene::refreshButtons();
  // The making may have ended while the player was choosing a sort.
  if (!isGridVisible_) setAllButtonVisible(false);
  view_->text_no_item->setVisible(isGridVisible_ && datas().empty());
}

Sort::List AtelierScene::availableSorts() const {
  return {Sort::RELASE_DATE_ASCENT,  Sort::RELASE_DATE_DESCENT,   Sort::INFO_LEVEL_ASCENT,
          Sort::INFO_LEVEL_DESCENT,  Sort::ATELIER_LEVEL_DESCENT, Sort::ATELIER_LEVEL_ASCENT,
          Sort::NEED_MIN_DESCENT,    Sort::NEED_MIN_ASCENT,       Sort::COLLECT_SCORE_DESCENT,
          Sort::COLLECT_SCORE_ASCENT};
}

Ref<ItemInfo> AtelierScene::getItemInfoFromData(int index) const {
  return getItemInfoFromCheckableItem(*datas().at(index).toObject<CheckableItem>());
}

// The grid and the wishlist deal with the item that is made, not with the recipe. The cast is used
// unchecked, so each entry has to wrap an `ItemInfoRecipe`.
Ref<ItemInfo> AtelierScene::getItemInfoFromCheckableItem(const CheckableItem& item) const {
  return item.itemInfo().as<ItemInfoRecipe>()->makeItemInfo();
}

void AtelierScene::onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& made,
                                           const Value&) {
  // An empty cell has no item and so no certificate. The mark is set either way, so a cell that is
  // used again loses the one from its former recipe.
  Ref<CertInfo> cert = made ? certHelper_.getCertByItemId(made->id) : nullptr;
  // Marked only if the player owns none of the item. With 2 left to go the mark shows; with 3 it
  // shows only if the certificate has an `unlockWorkInfo`.
  cell.icon()->setIsOsusume(cert && UserData::viewer()->countItem(made->id) == 0 &&
                            (cert->unlockWorkInfo() || CertUtil::getRestItemNum(*cert) <= 2));
}

// The chosen recipe.

Ref<ItemInfoRecipe> AtelierScene::selectedRecipe() const {
  // Needs a selected cell, since the selection is dereferenced untested. `refreshInfoView` makes
  // sure of it by turning back on a null item first.
  return selectedItem()->itemInfo().as<ItemInfoRecipe>();
}

void AtelierScene::refreshInfoView(const Ref<ItemInfo>& made, const Value&) {
  if (preventOpenInfoPanel) return;
  if (!made) return closeInfoPanel();
  if (!infoPanel_) createInfoPanel();
  Ref<ItemInfoRecipe> recipe = selectedRecipe();
  // The tabs stay locked until `sigClosed`, so the list can't be swapped from there under an open
  // panel.
  setTabsTouchable(false);
  // Added once at most, and only during the tutorial, when `rightFinger` exists. Later recipes
  // just show or hide the same finger.
  if (rightFinger && !infoPanelFinger_) {
    infoPanelFinger_ = infoPanel_->addChild(make<TutorialFingerLeft>());
    $(infoPanelFinger_).name("infoPanelFinger").pos(230, 486);
  }
  if (infoPanelFinger_) infoPanelFinger_->setVisible(MakeRules::canAfford(*recipe));
  infoPanel_->open(*this, *recipe);
  showSidePanels(recipe);
  // Sent last, when all the panels already show the new recipe.
  sigShowInfoPanel.dispatch();
}

// Made on the first selection and then used for every recipe. That works because the handlers ask
// for the selection when they are tapped and hold no recipe themselves.
void AtelierScene::createInfoPanel() {
  infoPanel_ = make<AtelierInfoPanel>();
  infoPanel_->btnMake->sigTouch.add(this, &AtelierScene::onMake);
  infoPanel_->btnClose->sigTouch.add(this, &AtelierScene::closeInfoPanel);
  infoPanel_->sigTouchPreview.add(this, &AtelierScene::preview);
  infoPanel_->sigTouchMaterial.add(this, [this] { RecipeNeedItemsScene::open(*selectedRecipe()); });
  // The tabs come back here and not in `closeInfoPanel`, because the panel is out of sight only
  // when it reports so.
  infoPanel_->sigClosed.add(this, [this] {
    setTabsTouchable(true);
    sigHideInfoPanel.dispatch();
  });
}

// Each side panel is filled only when there is something for it, but its visibility is set every
// time, so nothing of the previous recipe stays on screen.
void AtelierScene::showSidePanels(const Ref<ItemInfoRecipe>& recipe) {
  Ref<ItemInfo> made = recipe->makeItemInfo();
  Ref<CertInfo> cert = certHelper_.getCertByItemId(made->id);
  if (cert) certInfoPanel_->setCertInfo(cert);
  certInfoPanel_->setVisible(bool(cert));

  auto wish = recipe.as<ItemInfoWishRecipe>();
  if (wish) guestInfoPanel_->refreshGuest(wish->getWantsGuestInfos());
  guestInfoPanel_->setVisible(bool(wish));

  bool hasParameters = ItemPanelUtil::showsParameters(*made);
  if (hasParameters) itemParameterPanel_->refresh(*made);
  // The strip is 50 high: at 380 it ends at 430, just above the certificate at 440. Without a
  // certificate it moves down to 506.
  $(itemParameterPanel_).pos(558, cert ? 380 : 506).visible(hasParameters);
}

void AtelierScene::setTabsTouchable(bool touchable) {
  for (const Ref<TabButton>& tab : view_->longTabs) {
    tab->isEnable = touchable;
    touchable ? tab->addTouchArea() : tab->removeTouchArea();
  }
  // Also for when the screen comes back to the stage with the panel open.
  view_->btnReturn->isDisabled = !touchable;
  touchable ? view_->btnReturn->addTouchArea() : view_->btnReturn->removeTouchArea();
}

// May be called with nothing open, even before the main panel exists. The side panels vanish at
// once, while the main one reports its own end through `sigClosed`.
void AtelierScene::closeInfoPanel() {
  if (infoPanel_) infoPanel_->close();
  certInfoPanel_->setVisible(false);
  guestInfoPanel_->setVisible(false);
  itemParameterPanel_->setVisible(false);
}

// A tap beside the panel counts only while the panel is at rest, not while it is still on the
// move.
void AtelierScene::touchBg() {
  if (infoPanel_ && infoPanel_->isAtRest()) closeInfoPanel();
}

void AtelierScene::onMake() {
  Ref<ItemInfoRecipe> recipe = selectedRecipe();
  // Checked at the moment of the tap, since the clock or the player's belongings may have changed
  // after the panel opened.
  if (QString refusal = MakeRules::refusal(*recipe); !refusal.isEmpty()) {
    TamveloDialog::showAlert("", refusal);
    return;
  }
  changeMode(make<StartMakeMode>(*this, recipe));
}

void AtelierScene::preview() {
  if (selectedInfo().as<ItemInfoMaterial>()) {
    RecipeUtil::transitMakeItemSceneByMaterial(selectedInfo());
  } else {
    ItemPanelUtil::showPreview(*this, selectedInfo());
  }
}
