/*
 * Offers the usable decorations of a kind, darkens the locked ones and caps how many may be placed
 * by the player's level in the current event. PartyItemRules supplies the items, the sorts and the
 * lock display, while the base class runs the list and the placing. A non-null tutorialItemInfo_
 * changes the course: the sort is fixed, a finger leads from tab to list to button, and other
 * items are refused. The flag in GuestRoomChoiceItemMode outlives the scene, so the finger stays
 * away once the item has been placed.
 */
#include "scenes/party/items/SelectPartyRoomDecoItemScene.h"

#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyTutorialStatus.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/itemInfo/equipment/ItemInfoCeiling.h"
#include "model/itemInfo/equipment/ItemInfoOverWall.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"
#include "scenes/deco/DecoLayoutRoomContainer.h"
#include "scenes/party/items/GuestRoomChoiceItemMode.h"
#include "scenes/party/items/PartyItemRules.h"
#include "scenes/party/items/SelectParameterSortScene.h"
#include "scenes/select/ItemPanelUtil.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/TutorialFingerRight.h"
#include "ui/party/AlertYellowText.h"

namespace {

/// Null outside that step of the tutorial.
Ref<ItemInfo> partyTutorialItem() {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  if (!event || !PartyTutorialStatus::beforeLayoutPartyRoom()) return nullptr;
  // The event names a recipe, and the item that it makes is the one to place. An id that isn't a
  // recipe's gives null, so the scene runs without a tutorial.
  auto recipe = Master::getItemInfoById(event->tutorialItem).as<ItemInfoRecipe>();
  return recipe ? recipe->makeItemInfo() : nullptr;
}

}  // namespace

SelectPartyRoomDecoItemScene::SelectPartyRoomDecoItemScene(
    Ref<DecoLayoutRoomContainer> roomContainer)
    : SelectDecoItemScene(std::move(roomContainer)), tutorialItemInfo_(partyTutorialItem()) {}

SelectPartyRoomDecoItemScene::~SelectPartyRoomDecoItemScene() = default;

void SelectPartyRoomDecoItemScene::initialize() {
  // refreshInfoView dereferences this text, so it has to exist before the base class starts to set
  // up the list. It joins the scene afterwards and so lies above what the base has added.
  alertText_ = make<AlertYellowText>();
  SelectDecoItemScene::initialize();
  $(alertText_).pos(8, 504).addTo(this);
  if (tutorialItemInfo_) beginTutorial();
}

// The list.

std::vector<Ref<Item>> SelectPartyRoomDecoItemScene::getItems(const ClassInfo& kind) const {
  return PartyItemRules::usableItems(kind);
}

Ref<ItemIconButton> SelectPartyRoomDecoItemScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = SelectDecoItemScene::createItemIconButton(slot);
  PartyItemRules::darkenIfLocked(*cell);
  return cell;
}

void SelectPartyRoomDecoItemScene::onRefreshItemIconButton(ItemIconButton& cell,
                                                           const Ref<ItemInfo>& info,
                                                           const Value& data) {
  SelectDecoItemScene::onRefreshItemIconButton(cell, info, data);
  // A cell can be given another item, so the darkening done at its creation has to be worked out
  // again after the base has refreshed it.
  PartyItemRules::darkenIfLocked(cell);
}

Sort::List SelectPartyRoomDecoItemScene::availableSorts() const {
  return PartyItemRules::sorts();
}

Ref<Sort> SelectPartyRoomDecoItemScene::currentSort() {
  // The tutorial ignores the sort that the player last chose, and beginTutorial turns the sort
  // button off, so the order stays put while the finger points into the list.
  return tutorialItemInfo_ ? availableSorts().front() : SelectDecoItemScene::currentSort();
}

Ref<Scene> SelectPartyRoomDecoItemScene::createSelectSortScene() {
  return make<SelectParameterSortScene>(sortTitle(), availableSorts());
}

// The choice.

void SelectPartyRoomDecoItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  SelectDecoItemScene::refreshInfoView(info, data);
  auto deco = info.as<ItemInfoDeco>();
  if (info) view_->btnChange->setEnabled(true);  // a material after a locked piece
  // For a material `deco` is null, and showLock gets that null too, so this call has to stay
  // outside the check below.
  PartyItemRules::showLock(deco, *view_->btnChange, *alertText_);
  if (deco) {
    view_->ftfExplain->setText({});
    itemParameterDisplaySet_->setParameters(*deco);
  }
  // There is no finger before beginTutorial has made it. With an item selected it turns round to
  // the lower part of the screen, and it hides when that item isn't the tutorial's.
  if (tutorialFinger_ && info) {
    $(tutorialFinger_).rotation(180).pos(304, 564).visible(info == tutorialItemInfo_);
  }
}

void SelectPartyRoomDecoItemScene::onPreview() {
  ItemPanelUtil::showPreview(*this, selectedInfo(), /*showExplain=*/true);
}

int SelectPartyRoomDecoItemScene::getPlaceLimit(const ClassInfo& kind) const {
  Ref<PartyEventInfo> event = Master::partyManager()->getCurrentEventInfo();
  Ref<PartyEventData> progress = $party().currentEventData();
  Ref<PartyEventLevelInfo> row = event && progress ? event->getLevelInfo(progress->level) : nullptr;
  // Without an event, the player's progress in it or a row for his level nothing may be placed.
  // The same 0 comes back for a kind other than the three below, and createPlacedLimitMessage
  // words a 0 as something that a higher level brings.
  if (!row) return 0;
  if (kind == classOf<ItemInfoSmallObj>()) return row->maxSmallObj;
  if (kind == classOf<ItemInfoOverWall>()) return row->maxOverWall;
  return kind == classOf<ItemInfoCeiling>() ? row->maxCeiling : 0;
}

QString SelectPartyRoomDecoItemScene::createPlacedLimitMessage(const QString& typeName,
                                                               int limit) const {
  if (limit != 0) return SelectDecoItemScene::createPlacedLimitMessage(typeName, limit);
  return typeName +
         "をルームに置くことはできません。\nおもてなしレベルがアップすると利用できるようになります。";
}

void SelectPartyRoomDecoItemScene::onAddItem() {
  if (tutorialItemInfo_) {
    // The flag is set just before the base adds the item, and a refused choice leaves it as it
    // was.
    if (selectedInfo() != tutorialItemInfo_) {
      TamveloDialog::showAlert("", "まずは" + tutorialItemInfo_->name + "を配置しましょう！");
      return;
    }
    *GuestRoomChoiceItemMode::placeEventItemWhenTutorial = true;
  }
  SelectDecoItemScene::onAddItem();
}

// The tutorial.

void SelectPartyRoomDecoItemScene::beginTutorial() {
  view_->btnSort->setEnabled(false);
  // The sort button is already off here, so a return visit keeps the fixed order but gets no
  // finger. refreshInfoView copes with the finger being null.
  if (*GuestRoomChoiceItemMode::placeEventItemWhenTutorial) return;
  tutorialFinger_ = addChild(make<TutorialFingerRight>());
  tabGroup_->sigChange.add(this, &SelectPartyRoomDecoItemScene::pointAtTutorialItem);
  pointAtTutorialItem();
}

void SelectPartyRoomDecoItemScene::pointAtTutorialItem() {
  const ClassInfo& kind = getDecoClassByItemInfo(*tutorialItemInfo_);
  const TabButton& tab = kind == classOf<ItemInfoOverWall>()  ? *view_->tabOverWall
                         : kind == classOf<ItemInfoCeiling>() ? *view_->tabCeiling
                                                              : *view_->tabSmallObj;
  // When the item's tab is open, the finger points into the list. Otherwise it points at the tab,
  // so a tab at (300, 80) puts it at (240, 100). Each change of tab runs this again.
  QPointF place = tab.isActive() ? QPointF(188, 170) : QPointF(tab.x() - 60, tab.y() + 20);
  $(tutorialFinger_).rotation(0).pos(place.x(), place.y()).visible(true);
}
