/*
 * Shows the party event's items in a grid, with details of the selected one, its recipe and the
 * ways to make it or wish for it. A selection goes through refreshInfoView, which looks up
 * choicedRecipe_; showRecipe, the material icons' touch handler and openAtelier then work from
 * that field. Whether the event is running decides about the wish and make buttons. On the way
 * back from the atelier the items are fetched anew and the selection is dropped.
 */
#include "scenes/guest/event/PartyEventItemScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/item/RecipeUtil.h"
#include "helper/party/PartyEventUtil.h"
#include "helper/wish/WishHelper.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/atelier/AtelierScene.h"
#include "scenes/atelier/RecipeNeedItemsScene.h"
#include "scenes/select/ItemPanelUtil.h"
#include "scenes/select/sort/SortFunctions.h"
#include "ui/material/MaterialComponent.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "util/DisplayStringUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/sound/XSoundManager.h"
#include "zel/time/GameClock.h"
#include "zel/ui/component/TmButton.h"

class PartyEventItemSceneView : public ViewOf<PartyEventItemSceneView> {
 public:
  static constexpr auto File = "guest/event_items.svg";
  Part<TmButton> closeBtn{this, "closeBtn"}, cursorLeft{this, "cursorLeft"},
      cursorRight{this, "cursorRight"}, btnSort{this, "btnSort"};
  Part<Text> tfGotNum{this, "tfGotNum"}, tfPage{this, "tfPage"};
  Part<Text> ftfName{this, "info.ftfName"}, tfType{this, "info.tfType"},
      tfPrice{this, "info.tfPrice"}, tfTime{this, "info.tfTime"}, tfAlert{this, "info.tfAlert"};
  Part<Container> paramContainer{this, "paramContainer"};
  Part<TmButton> btnMakeItem{this, "info.btnMakeItem"}, btnAddWishlist{this, "info.btnAddWishlist"},
      btnRemoveWishlist{this, "info.btnRemoveWishlist"},
      btnEditWishlist{this, "info.btnEditWishlist"};
};

namespace {

// Having no target event counts as not running.
bool isEventRunning() {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  return event && event->isDuring(GameClock::now());
}

void showOwned(ItemIconButton& cell, const Value& data) {
  Ref<Item> item = elementAs<Item>(data);
  if (!item) return;
  cell.icon()->setNum(item->num, /*allowZero=*/true);
  // Yellow marks an item the player has, white one whose count is 0.
  cell.icon()->changeTextColor(item->num > 0 ? 0xFFFF00 : 0xFFFFFF);
}

}  // namespace

PartyEventItemScene::PartyEventItemScene()
    : SelectItemBaseScene(toDatas(PartyEventUtil::getEventItems())) {
  // Items the player has none of belong in this grid too.
  allowNumZero = true;
}

PartyEventItemScene::~PartyEventItemScene() = default;

QString PartyEventItemScene::gotNumText() {
  auto items = PartyEventUtil::getEventItems();
  auto owned = std::ranges::count_if(items, [](const Ref<Item>& item) { return item->num > 0; });
  // With 20 event items, 7 of them with a count above 0, this gives "7 / 20".
  return QString("%1 / %2").arg(owned).arg(items.size());
}

void PartyEventItemScene::setUp() {
  // Emptied ahead of the base's set-up, so that no scores from an earlier visit are left in it.
  SortFunctions::partyItemReccomendScore.clear();
  SelectItemBaseScene::setUp();
}

Sort::List PartyEventItemScene::availableSorts() const {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  return event ? Sort::getPartyEventItemSceneSorts(event) : Sort::List();
}

void PartyEventItemScene::initialize() {
  view_ = initializeGrid(make<PartyEventItemSceneView>());
  initializeSortButton(view_->btnSort);
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view_->btnMakeItem->sigTouch.add(this, &PartyEventItemScene::openAtelier);
  view_->tfGotNum->setText(gotNumText());
  wishHelper_ = keep(make<WishHelper>(this, view_->btnAddWishlist, view_->btnRemoveWishlist,
                                      view_->btnEditWishlist));
  itemIcon_ = $(make<ItemIconButton>(Ref<ItemInfo>(), 120))
                  .name("itemIcon")
                  .pos(72, 70)
                  .onTouch(this, &PartyEventItemScene::preview)
                  .addTo(this);
  materialComponent_ = $(make<MaterialComponent>()).scale(0.75).pos(30, 372).addTo(this);
  materialComponent_->sigTouch.add(this, [this] {
    if (choicedRecipe_) RecipeNeedItemsScene::open(*choicedRecipe_);
  });
  // Opens with nothing selected. This has to come last, since it uses the wish helper, the icon
  // and the material component made above.
  refreshInfoView(nullptr, {});
}

Ref<ItemIconButton> PartyEventItemScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = SelectItemBaseScene::createItemIconButton(slot);
  // A new cell shows its count from its own itemData; later refreshes pass the data in.
  showOwned(*cell, cell->itemData);
  return cell;
}

void PartyEventItemScene::onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>&,
                                                  const Value& data) {
  showOwned(cell, data);
}

void PartyEventItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  // Null stands both for no selection and for an item without a recipe; showRecipe treats the two
  // alike.
  choicedRecipe_ = info ? Master::getRecipeByItemInfo(*info, true, true) : nullptr;
  view_->ftfName->setText(info ? info->name : QString());
  view_->tfType->setText(info ? ItemInfoUtil::getJapaneseTypeName(*info) : QString());
  itemIcon_->replaceItem(info);
  if (Ref<Item> item = elementAs<Item>(data)) {
    itemIcon_->icon()->setNum(item->num, /*allowZero=*/true);
    // The large icon keeps its number white whatever the count, unlike the cells of the grid.
    itemIcon_->icon()->changeTextColor(0xFFFFFF);
  }
  ItemParameterDisplaySet::fillCompactly(*view_->paramContainer, info);
  showRecipe();
  isEventRunning() ? wishHelper_->refreshVisibleButton(info) : wishHelper_->hideButtons();
}

void PartyEventItemScene::showRecipe() {
  const Ref<ItemInfoRecipe>& recipe = choicedRecipe_;
  // False without a recipe as well, which is what lets the lines below use the recipe wherever
  // inSeason holds.
  bool inSeason = recipe && recipe->isDuring(GameClock::now());
  view_->tfPrice->setText(recipe ? QString::number(recipe->needTolmi) : QString());
  view_->tfTime->setText(recipe ? DisplayStringUtil::time(recipe->reduceNeedMin()) : QString());
  materialComponent_->refreshIcons(recipe ? recipe->needItems : std::vector<Ref<Item>>());
  view_->tfAlert->setVisible(inSeason && RecipeUtil::isMakable(*recipe));
  if (inSeason) {
    // The alert shows only for a makable recipe, and the text then depends on the cost. At a cost
    // of 500, a player with 300 reads that funds are short; one with exactly 500 reads that it can
    // be made.
    view_->tfAlert->setText(recipe->needTolmi > UserData::viewer()->tolmi ? "費用が不足してます"
                                                                          : "製造できます");
  }
  // While the event runs, a recipe in season gives an enabled button, no recipe a disabled one,
  // and a recipe out of season none. After the event the button is hidden in each case.
  view_->btnMakeItem->setVisible(isEventRunning() && (inSeason || !recipe));
  view_->btnMakeItem->setEnabled(inSeason);
}

void PartyEventItemScene::preview() {
  // If the selection is itself a recipe, the preview shows the item it makes.
  auto recipe = selectedInfo().as<ItemInfoRecipe>();
  ItemPanelUtil::showPreview(*this,
                             recipe ? Master::getItemInfoById(recipe->makeItemId) : selectedInfo());
}

void PartyEventItemScene::openAtelier() {
  // The music is noted now, before the atelier opens, and played again on return. The selection is
  // cleared before the items are replaced, because it refers to the old data; the page stays the
  // same, and the count of owned items is worked out again.
  auto comeBack = [this, music = XSoundManager::currentBgm()] {
    selectedInfo_ = nullptr;
    selectedData_ = {};
    changeItems(toDatas(PartyEventUtil::getEventItems()), curPage());
    view_->tfGotNum->setText(gotNumText());
    refreshInfoView(nullptr, {});
    XSoundManager::playBgm(music);
  };
  // The button that leads here is enabled only for a recipe in season, so there is one to pass on.
  Director::pushScene(classOf<AtelierScene>(), ValueMap{{"recipe", choicedRecipe_}},
                      {this, comeBack});
}
