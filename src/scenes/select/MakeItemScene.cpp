/*
 * Shows recipes by the things that they make. The list's elements stay items of the recipes, while
 * `getItemInfoFromItemInfo` turns a recipe into its product for display. `refreshInfoView` finds
 * the recipe through `selectedRecipe`, then gives the product to `showMade` and the recipe to
 * `showMakeInfo`. With `noShowMakeInfo_` set no material block is created, so whatever uses
 * `materials_` must stay behind that flag.
 */
#include "scenes/select/MakeItemScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/itemInfo/NeedLevel.h"
#include "scenes/atelier/RecipeNeedItemsScene.h"
#include "scenes/select/ItemPanelUtil.h"
#include "ui/material/MaterialComponent.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "util/DisplayStringUtil.h"
#include "zel/time/GameClock.h"

class MakeItemSceneView : public GridViewOf<MakeItemSceneView, TitledListParts> {
 public:
  static constexpr auto File = "select/make_item.svg";

  Part<Text> tfLevel{this, "info.tfLevel"}, tfPrice{this, "info.tfPrice"};
  Part<Text> tfTime{this, "info.tfTime"}, tfExp{this, "info.tfExp"};
  Part<Node> labelNum{this, "info.labelNum"}, labelLevel{this, "info.labelLevel"};
  Part<Node> labelPrice{this, "info.labelPrice"}, labelTime{this, "info.labelTime"};
  Part<Node> labelExp{this, "info.labelExp"}, labelMaterials{this, "info.labelMaterials"};
  Part<Node> alert_text_current_not_makable{this, "info.alert_text_current_not_makable"};
  Part<Container> parameters{this, "info.parameters"}, materials{this, "info.materials"};

  void showOwnedRows(bool show) {
    for (Node* part : {labelNum.get(), labelLevel.get()}) part->setVisible(show);
    for (Text* part : {tfNum.get(), tfLevel.get()}) part->setVisible(show);
  }
  void showExpRow(bool show) {
    labelExp->setVisible(show);
    tfExp->setVisible(show);
  }
};

MakeItemScene::MakeItemScene(const std::vector<Ref<Item>>& recipes, QString title,
                             bool changeColorHasItem, bool noShowMakeInfo)
    : TitledItemListScene(toDatas(ItemInfoUtil::convertItemToCheckableItems(recipes)),
                          std::move(title)),
      changeColorHasItem_(changeColorHasItem),
      noShowMakeInfo_(noShowMakeInfo) {}

MakeItemScene::~MakeItemScene() = default;

void MakeItemScene::initialize() {
  view_ = make<MakeItemSceneView>();
  // Set before the large picture is first asked for, because its size is fixed when it is created.
  view_->itemIconSize = 120;
  initializeGrid(view_);
  initializeList(*view_);
  parameters_ = std::make_unique<ItemParameterDisplaySet>(*view_->parameters, 0, 0);
  parameters_->maxDisplayNum = 4;
  parameters_->verticalGap = 29;
  if (noShowMakeInfo_) {
    view_->labelPrice->setVisible(false);
    view_->labelTime->setVisible(false);
    view_->labelMaterials->setVisible(false);
  } else {
    materials_ = make<MaterialComponent>();
    materials_->setName("materialBlock");
    materials_->setScale(0.75);
    view_->materials->addChild(materials_);
    // The recipe is looked up at each touch, and without one the touch opens nothing.
    materials_->sigTouch.add(this, [this] {
      if (auto recipe = selectedRecipe()) RecipeNeedItemsScene::open(*recipe);
    });
  }
  refreshInfoView(nullptr, {});
}

// What isn't a recipe comes back unchanged, so a product that has already been converted does no
// harm. Null gives null, which `refreshInfoView` relies on when nothing is chosen.
Ref<ItemInfo> MakeItemScene::getItemInfoFromItemInfo(const Ref<ItemInfo>& info) const {
  auto recipe = info.as<ItemInfoRecipe>();
  return recipe ? recipe->makeItemInfo() : info;
}

bool MakeItemScene::isChangeColor(const Value& data) const {
  // The element holds the recipe, so the number owned has to be asked for with the id of its
  // product.
  auto recipe = data.toObject<Item>()->itemInfo().as<ItemInfoRecipe>();
  return changeColorHasItem_ && recipe &&
         UserData::viewer()->getHaveItemNum(recipe->makeItemId) > 0;
}

Ref<ItemInfoRecipe> MakeItemScene::selectedRecipe() const {
  // A cell's entry is the recipe or what it makes, so only the element can be relied on.
  if (!selectedItem() || selectedInfo().as<ItemInfoHatena>()) return nullptr;
  return selectedItem()->itemInfo().as<ItemInfoRecipe>();
}

// The arguments go unused, since the info may be the product and not the recipe. The selection
// must therefore be up to date before this is called. Rows that `showMade` hid for the item before
// are shown again first.
void MakeItemScene::refreshInfoView(const Ref<ItemInfo>&, const Value&) {
  Ref<ItemInfoRecipe> recipe = selectedRecipe();
  Ref<ItemInfo> made = getItemInfoFromItemInfo(recipe);
  view_->showItem(made);
  view_->showOwnedRows(true);
  view_->showExpRow(!noShowMakeInfo_);
  view_->alert_text_current_not_makable->setVisible(false);
  parameters_->reset();
  if (made) {
    // Replaces the product's name, which `showItem` has just written, by the recipe's.
    view_->ftfName->setText(recipe->name);
    showMade(made);
  }
  if (noShowMakeInfo_) return;
  // With nothing chosen the material icons are emptied, so those of the last recipe don't stay.
  made ? showMakeInfo(*recipe) : materials_->refreshIcons({});
  refreshWishButtons(made);
}

void MakeItemScene::showMade(const Ref<ItemInfo>& made) {
  std::optional<int> level = needLevelOf(made);
  view_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*made));
  view_->tfNum->setText(getHaveItemNumAsString(*made));
  // What needs no level gets a dash, which tells it from a level of 0.
  view_->tfLevel->setText(level ? QString::number(*level) : "ー");
  if (!ItemPanelUtil::showsParameters(*made)) return;
  parameters_->setParameters(*made);
  int tags = parameters_->currentNum();
  // The parameters take the room of other rows. Two tags hide the rows for number and level, three
  // hide the experience as well, and four are also shrunk to 0.8.
  view_->parameters->setScale(tags >= 4 ? 0.8 : 1);
  view_->showOwnedRows(false);
  if (tags >= 3) view_->showExpRow(false);
}

void MakeItemScene::showMakeInfo(const ItemInfoRecipe& recipe) {
  view_->tfPrice->setText(QString::number(recipe.needTolmi));
  view_->tfTime->setText(DisplayStringUtil::time(recipe.reduceNeedMin()));
  view_->tfExp->setText(DisplayStringUtil::increaseAndDecreaseValue(recipe.addExp));
  // The alert shows for a recipe whose period doesn't take in the present time.
  view_->alert_text_current_not_makable->setVisible(!recipe.isDuring(GameClock::now()));
  materials_->refreshIcons(recipe.needItems);
}
