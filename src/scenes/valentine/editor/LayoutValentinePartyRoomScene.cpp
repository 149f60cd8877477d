/*
 * Edits the party room on top of the shared equipment editor and keeps its score up to date. The
 * unsaved state lies in `editingEquipments` and in the layout of `decoRoom()`; each change goes
 * there first, and `refreshScorePanel` then derives `roomStatus_` and the panel from both. Nothing
 * goes to the service before `save`.
 */
#include "scenes/valentine/editor/LayoutValentinePartyRoomScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/valentine/ValentinePartyRoomImage.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoFurniture.h"
#include "platform/base/App.h"
#include "platform/display/Bitmap.h"
#include "scenes/valentine/editor/ValentineEditorControls.h"
#include "scenes/valentine/editor/ValentinePickers.h"
#include "scenes/valentine/guests/GuestCandidateListScene.h"
#include "scenes/valentine/room/ValentinePartyRoomScoreDetailScene.h"
#include "scenes/valentine/room/ValentinePartyRoomTopScene.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/FutureCreator.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

LayoutValentinePartyRoomScene::LayoutValentinePartyRoomScene() = default;
LayoutValentinePartyRoomScene::~LayoutValentinePartyRoomScene() = default;

void LayoutValentinePartyRoomScene::initialize() {
  using Self = LayoutValentinePartyRoomScene;
  // Set before the base initializes, so that whatever it builds from the equipment is the party
  // room's.
  editingEquipments = ValentineUtil::partyRoomEquipments();
  EquipmentEditorScene::initialize();
  // The controls must exist before the first `refreshScorePanel`, which writes to them.
  controls_ = addChild(make<ValentineEditorControls>());
  refreshScorePanel();

  controls_->btnKagu->sigTouch.add(this, &Self::chooseEquipment);
  // `roomStatus_` is read at the touch, not when the handler is added, so the list gets the status
  // of the latest change.
  controls_->btnGuest->sigTouch.add(
      this, [this] { Director::pushScene(make<GuestCandidateListScene>(roomStatus_)); });
  controls_->btnDetial->sigTouch.add(
      this, [this] { Director::pushScene(make<ValentinePartyRoomScoreDetailScene>(roomStatus_)); });
  sigAddItem.add(this, &Self::refreshScorePanel);  // it is placed next, with the buttons away
  sigRemoveItem.add(this, &Self::showNewScore);
  sigAllClear.add(this, &Self::showNewScore);
}

// The score.

void LayoutValentinePartyRoomScene::refreshScorePanel() {
  // Makes a new status each time instead of changing the old one.
  roomStatus_ = $v2018().calcRoomStatus(editingEquipments, decoRoom()->createDecoLayout());
  controls_->showScore(*roomStatus_);
}

// The score comes first, so that the panel already has its new height when it slides in. The
// buttons return only while the player is choosing; otherwise they would cover the room during
// another step.
void LayoutValentinePartyRoomScene::showNewScore() {
  refreshScorePanel();
  if (isChoosing()) showButtons();
}

void LayoutValentinePartyRoomScene::showButtons() {
  controls_->show();
}

void LayoutValentinePartyRoomScene::hideButtons() {
  controls_->hide();
}

bool LayoutValentinePartyRoomScene::isShownButton() const {
  return controls_->isShown();
}

// Changes.

Ref<Scene> LayoutValentinePartyRoomScene::createSelectDecoItemScene() {
  return make<SelectValentinePartyDecoItemScene>(decoRoom());
}

Ref<Scene> LayoutValentinePartyRoomScene::createLayoutedListScene() {
  return make<SelectValentinePartyLayoutedDecoItemScene>(decoRoom());
}

void LayoutValentinePartyRoomScene::processAfterRemoveFromLayoutedList() {
  // The base goes first, so that the score is counted after its own handling of the removal.
  EquipmentEditorScene::processAfterRemoveFromLayoutedList();
  refreshScorePanel();
}

void LayoutValentinePartyRoomScene::chooseEquipment() {
  auto onChosen = [this](const Value& chosen) {
    // A result that holds no equipment leaves the room as it is.
    if (auto info = elementAs<ItemInfoEquipment>(chosen)) changeEquipment(info);
  };
  Director::pushScene(make<SelectValentinePartyItemScene>(editingEquipments), {}, {this, onChosen});
}

void LayoutValentinePartyRoomScene::changeEquipment(const Ref<ItemInfoEquipment>& info) {
  // The equipment is changed before anything is shown, because the score at the end is counted
  // from it. After that only the part concerned is renewed: a CD starts its music, a wall or floor
  // redraws those two together, and the rest is handled as furniture.
  editingEquipments.equip(*info, /*placeAnotherPosition=*/false);
  if (auto cd = info.as<ItemInfoCd>()) {
    playMusic(*cd);
  } else if (ItemInfoUtil::isWall(*info) || ItemInfoUtil::isFloor(*info)) {
    replaceWallAndFloor();
  } else {
    replaceTableOrObj(info.as<ItemInfoFurniture>(), /*placeAnotherPosition=*/false);
  }
  showNewScore();
}

void LayoutValentinePartyRoomScene::onPictureFailed(const Error& error) {
  Toast::show(DisplayErrorUtil::reason(error), 2);
  // Counts again from what the room holds after the failure, so the panel doesn't keep an outdated
  // score.
  refreshScorePanel();
}

// Leaving.

AnyFuture LayoutValentinePartyRoomScene::save() {
  // The picture is fetched only after the room has been stored. An error in fetching it becomes a
  // null result, so it can't make a successful save look failed, while an error of `setEquipments`
  // still reaches the caller.
  return $v2018().setEquipments(editingEquipments, decoRoom()->createDecoLayout()).chain(app(), [] {
    return FutureCreator::returnNullAtError(ValentinePartyRoomImage::getImage());
  });
}

void LayoutValentinePartyRoomScene::returnPrevScene() {
  TransitSceneUtil::transitValentinePartyRoomTop(*ValentinePartyRoomTopScene::fromAirPort);
}
