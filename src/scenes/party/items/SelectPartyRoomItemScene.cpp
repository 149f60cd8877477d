/*
 * Offers the usable party items of a kind, for a set of equipment handed in by the caller in place
 * of the one that the base class would show. PartyItemRules picks the items and marks the locked
 * ones, both in the cells and on the change button. The clothes tab is taken out, and the tabs
 * after it close the gap.
 */
#include "scenes/party/items/SelectPartyRoomItemScene.h"

#include "scenes/party/items/PartyItemRules.h"
#include "scenes/party/items/SelectParameterSortScene.h"
#include "scenes/select/ItemPanelUtil.h"
#include "ui/party/AlertYellowText.h"

SelectPartyRoomItemScene::SelectPartyRoomItemScene(Equipments editingEquipments)
    : SelectItemScene(/*disableClothes=*/true), editingEquipments_(editingEquipments) {}

SelectPartyRoomItemScene::~SelectPartyRoomItemScene() = default;

void SelectPartyRoomItemScene::initialize() {
  // It has to exist before the base class initializes, since refreshInfoView dereferences it.
  alertText_ = make<AlertYellowText>();
  SelectItemScene::initialize();
  $(alertText_).pos(8, 494).addTo(this);

  // The two remaining tabs move left by one tab's width. With clothes at 100, CDs at 180 and
  // search at 260 the gap is 80, and they end at 100 and 180. An accessory doesn't move with its
  // tab, so it is removed or shifted separately.
  double gap = view_->tabCd->x() - view_->tabClothes->x();
  view_->tabClothes->accessory()->removeFromParent();
  view_->tabClothes->removeFromParent();
  for (const Ref<TabButton>& tab : {view_->tabCd.ref(), view_->tabSearch.ref()}) {
    tab->setX(tab->x() - gap);
    tab->accessory()->setX(tab->accessory()->x() - gap);
  }
}

std::vector<Ref<Item>> SelectPartyRoomItemScene::getItems(const ClassInfo& kind) const {
  return PartyItemRules::usableItems(kind);
}

Ref<ItemIconButton> SelectPartyRoomItemScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = SelectItemScene::createItemIconButton(slot);
  PartyItemRules::darkenIfLocked(*cell);
  return cell;
}

void SelectPartyRoomItemScene::onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>&,
                                                       const Value&) {
  PartyItemRules::darkenIfLocked(cell);
}

void SelectPartyRoomItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  SelectItemScene::refreshInfoView(info, data);
  auto equipment = info.as<ItemInfoEquipment>();
  // This also runs with null when the selection isn't equipment, so that the button and the text
  // don't keep the state of the item before.
  PartyItemRules::showLock(equipment, *view_->btnChange, *alertText_);
  if (!equipment) return;
  // The parameters take the place of the explanation, which other items keep.
  view_->ftfExplain->setVisible(false);
  itemParameterDisplaySet_->setParameters(*equipment);
}

Sort::List SelectPartyRoomItemScene::availableSorts() const {
  return PartyItemRules::sorts();
}

Ref<Scene> SelectPartyRoomItemScene::createSelectSortScene() {
  return make<SelectParameterSortScene>(sortTitle(), availableSorts());
}

void SelectPartyRoomItemScene::onPreview() {
  ItemPanelUtil::showPreview(*this, selectedInfo(), /*showExplain=*/true);
}
