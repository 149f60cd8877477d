/*
 * Lists the clothes usable at a party in a grid, with details of the selected one beside it, and
 * pops the one that is confirmed. The base scene drives the cells and the selection, and calls
 * back here to colour a cell or fill the details. Two separate conditions stand in the way of a
 * choice: the lock from PartyItemRules, which darkens the cell and is shown with the details, and
 * the player's own level, which is checked when he confirms.
 */
#include "scenes/party/start/SelectPartyClothesScene.h"

#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/UserData.h"
#include "scenes/party/items/PartyItemRules.h"
#include "scenes/party/items/SelectParameterSortScene.h"
#include "scenes/select/ItemPanelUtil.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/party/AlertYellowText.h"
#include "zel/core/Director.h"

class SelecPartyClothesItemSceneView : public GridViewOf<SelecPartyClothesItemSceneView> {
 public:
  static constexpr auto File = "party/start/clothes_list.svg";
  Part<TmButton> btnSort{this, "btnSort"}, btnChange{this, "info.btnChange"};
  Part<Text> tfNeedLv{this, "info.tfNeedLv"}, tfNum{this, "info.tfNum"},
      tfRarity{this, "info.tfRarity"}, tfUserLevel{this, "info.tfUserLevel"};
  Part<Container> parameters{this, "info.parameters"};
};

// The items are gathered once, on construction; currentChoicedClothes must not be null, as its id
// is compared for the cells.
SelectPartyClothesScene::SelectPartyClothesScene(Ref<ItemInfo> currentChoicedClothes)
    : SelectItemBaseScene(toDatas(PartyItemRules::usableItems(classOf<ItemInfoClothes>()))),
      currentChoicedClothes_(std::move(currentChoicedClothes)) {}

SelectPartyClothesScene::~SelectPartyClothesScene() = default;

void SelectPartyClothesScene::initialize() {
  view_ = initializeGrid(make<SelecPartyClothesItemSceneView>());
  initializeSortButton(view_->btnSort);
  // The parameter set and the alert text must exist before refreshInfoView(), which uses both even
  // when nothing is selected.
  parameters_.emplace(*view_->parameters, 0, 0);
  alertText_ = $(make<AlertYellowText>()).pos(8, 546).addTo(this);
  refreshInfoView(nullptr, {});

  // Pops no value, which the caller takes as keeping the present clothes.
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  view_->btnChange->sigTouch.add(this, &SelectPartyClothesScene::onChange);
  view_->sigTouchItemIcon().add(this,
                                [this] { ItemPanelUtil::showPreview(*this, selectedInfo()); });
}

Ref<ItemIconButton> SelectPartyClothesScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = SelectItemBaseScene::createItemIconButton(slot);
  PartyItemRules::darkenIfLocked(*cell);
  return cell;
}

// Cells are pooled and get other items later, so the darkening has to be settled anew at each
// refresh and not just when a cell is made.
void SelectPartyClothesScene::onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>&,
                                                      const Value&) {
  PartyItemRules::darkenIfLocked(cell);
}

// Marks the clothes that the player has on at present, matched by item id.
bool SelectPartyClothesScene::isChangeColor(const Value& data) const {
  return data.toObject<Item>()->itemInfoId == currentChoicedClothes_->id;
}

Sort::List SelectPartyClothesScene::availableSorts() const {
  return PartyItemRules::sorts();
}

Ref<Scene> SelectPartyClothesScene::createSelectSortScene() {
  return make<SelectParameterSortScene>(sortTitle(), availableSorts());
}

// Also called with null, when nothing is selected: the button is then hidden, the old tags are
// cleared, and the texts below aren't touched.
void SelectPartyClothesScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  auto clothes = info.as<ItemInfoClothes>();
  view_->showItem(clothes);
  view_->btnChange->setVisible(bool(clothes));
  parameters_->reset();
  // Has to come after setVisible() above, as it is given the button too, and before tfUserLevel,
  // which gives way to the alert text if that is shown.
  PartyItemRules::showLock(clothes, *view_->btnChange, *alertText_);
  if (!clothes) return;

  int level = UserData::viewer()->level;
  view_->tfNeedLv->setText(QString::number(clothes->needLv));
  view_->tfNum->setText(getHaveItemNumAsString(*clothes));
  view_->tfRarity->setText(clothes->itemRank());
  view_->tfUserLevel->setText("あなたのレベル " + QString::number(level));
  // Grey if the level is too low. Clothes that need 10 are grey at level 9 and brown at level 10,
  // the same limit as in onChange().
  view_->tfUserLevel->setColor(clothes->needLv > level ? 0x808080 : 0x534128);
  view_->tfUserLevel->setVisible(!alertText_->visible());
  parameters_->setParameters(*clothes);
}

// Relies on the button being hidden while nothing is selected, since the clothes are used without
// a null check. A level that is too low brings a message and leaves the list open.
void SelectPartyClothesScene::onChange() {
  auto clothes = selectedInfo().as<ItemInfoClothes>();
  if (clothes->needLv > UserData::viewer()->level) {
    TamveloDialog::showAlert("", "レベルがたりません");
  } else {
    Director::popScene(1, clothes);
  }
}
