/*
 * Lets the player edit his room, from a row of top buttons down to the call that stores the
 * result. A choice from the item list lands in onChangeEquipment, which writes editingEquipments
 * and then has the base class load the music or picture that goes with it. New furniture, once it
 * shows, leads on into MoveTableAndObjMode with a request that says which slot is locked and what
 * to go back to.
 */
#include "scenes/deco/AdvanceLayoutDecoItemScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/ClientConfig.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoFurniture.h"
#include "scenes/deco/lists/SelectItemWhenLayoutScene.h"
#include "scenes/deco/modes/MoveTableAndObjMode.h"
#include "scenes/deco/modes/ScrollDecoMode.h"
#include "scenes/deco/panel/EditorTopButtons.h"
#include "scenes/deco/slots/LayoutSavingTopScene.h"
#include "scenes/deco/slots/RoomLayoutHolder.h"
#include "scenes/room/modes/ModeHolder.h"
#include "service/Services.h"
#include "service/deco/DecoService.h"
#include "zel/core/Director.h"

AdvanceLayoutDecoItemScene::AdvanceLayoutDecoItemScene() = default;
AdvanceLayoutDecoItemScene::~AdvanceLayoutDecoItemScene() = default;

void AdvanceLayoutDecoItemScene::initialize() {
  // Has to come first: EquipmentEditorScene::initialize copies editingEquipments as the state that
  // the room shows, and remembers its CD.
  initializeEquipments();
  EquipmentEditorScene::initialize();

  using Self = AdvanceLayoutDecoItemScene;
  topButtons_ = addChild(make<EditorTopButtons>());
  topButtons_->btnKagu->sigTouch.add(this, &Self::onPushKaguButton);
  topButtons_->btnMoveTable->sigTouch.add(this, &Self::onPushMoveTableButton);
  topButtons_->btnScroll->sigTouch.add(this, &Self::onPushScrollButton);
  topButtons_->btnSaveAndLoad->sigTouch.add(this, &Self::transitLayoutSavingTopScene);
  topButtons_->sigChangeOpacity.add(this, &Self::setTableAndObjOpacity);
}

void AdvanceLayoutDecoItemScene::initializeEquipments() {
  const Equipments& own = UserData::viewer()->equipments;
  // A layout being restored brings its equipment in the params; otherwise the viewer's current
  // equipment is edited. Clothes come from the viewer either way, so restoring a layout can't
  // change what is worn.
  editingEquipments = params()->equipments.value_or(own);
  editingEquipments.clothesId = own.clothesId;
}

void AdvanceLayoutDecoItemScene::finalize() {
  LayoutDecoItemScene::finalize();
  ClientConfig::instance().save();
}

// The top buttons.

void AdvanceLayoutDecoItemScene::showButtons() {
  topButtons_->show();
}

void AdvanceLayoutDecoItemScene::hideButtons() {
  topButtons_->hide();
}

bool AdvanceLayoutDecoItemScene::isShownButton() const {
  return topButtons_->isShown();
}

void AdvanceLayoutDecoItemScene::onPushScrollButton() {
  changeMode(ModeHolder::get<ScrollDecoMode>());
}

void AdvanceLayoutDecoItemScene::onPushMoveTableButton() {
  auto adjuster = ModeHolder::get<MoveTableAndObjMode>();
  // Opened from the button, the mode must not keep a request from changeFurniture, with one slot
  // locked and a piece to revert to.
  adjuster->request = {};
  changeMode(adjuster);
}

void AdvanceLayoutDecoItemScene::setTableAndObjOpacity(int value) {
  setTableOpacity(value);
  setObjOpacity(value);
}

void AdvanceLayoutDecoItemScene::setTableOpacity(int value) {
  // Percent to a fraction, 40 giving 0.4; in integers 40 / 100 would be 0. An empty slot has no
  // picture and is passed over.
  if (Ref<Bitmap> picture = decoRoom()->bitmappedTable()) picture->setAlpha(value / 100.);
}

void AdvanceLayoutDecoItemScene::setObjOpacity(int value) {
  if (Ref<Bitmap> picture = decoRoom()->bitmappedObj()) picture->setAlpha(value / 100.);
}

// Changing the equipment.

Ref<Scene> AdvanceLayoutDecoItemScene::createSelectItemScene() {
  return make<SelectItemWhenLayoutScene>(editingEquipments);
}

void AdvanceLayoutDecoItemScene::onPushKaguButton() {
  auto onChosen = [this](const Value& info, const Value& other) {
    onChangeEquipment(elementAs<ItemInfoEquipment>(info), other && other.toFlag());
  };
  Director::pushScene(createSelectItemScene(), {}, {this, onChosen});
}

void AdvanceLayoutDecoItemScene::onChangeEquipment(const Ref<ItemInfoEquipment>& info,
                                                   bool placeAnotherPosition) {
  if (!info) return;
  // Written before anything is loaded, since replaceWallAndFloor and showFurniture read their ids
  // and shifts from here.
  editingEquipments.equip(*info, placeAnotherPosition);
  if (auto cd = info.as<ItemInfoCd>()) {
    playMusic(*cd);
  } else if (ItemInfoUtil::isWall(*info) || ItemInfoUtil::isFloor(*info)) {
    replaceWallAndFloor();
  } else {
    changeFurniture(info.as<ItemInfoFurniture>(), placeAnotherPosition);
  }
}

void AdvanceLayoutDecoItemScene::changeFurniture(const Ref<ItemInfoFurniture>& info,
                                                 bool placeAnotherPosition) {
  bool inTableSlot = goesToTableSlot(*info, placeAnotherPosition);
  // Asked of the shown equipment, because editingEquipments already holds the new piece by now.
  auto before =
      (inTableSlot ? shownEquipments().table() : shownEquipments().obj()).as<ItemInfoFurniture>();
  // Just the slot that changed stays movable. The last flag says whether the former piece stood in
  // the slot of the other kind: a table in the object slot gives true != false, so true; an empty
  // slot gives false.
  MoveTableAndObjMode::Request request{
      .disableTable = !inTableSlot,
      .disableObj = inTableSlot,
      .revertItemInfo = before,
      .revertItemPlaceAnotherPosition = before && ItemInfoUtil::isTable(*before) != inTableSlot};
  replaceTableOrObj(info, placeAnotherPosition).then(this, [this, info, request] {
    // A picture that comes very late finds him at something else.
    if (!MoveTableAndObjHelper::isMovable(info) || !isChoosing()) return;
    auto adjuster = ModeHolder::get<MoveTableAndObjMode>();
    adjuster->request = request;
    changeMode(adjuster);
  });
}

// Saving and leaving.

Ref<Scene> AdvanceLayoutDecoItemScene::createLayoutSaveingTopScene() {
  return make<LayoutSavingTopScene>(/*isPartyRoom=*/false);
}

void AdvanceLayoutDecoItemScene::transitLayoutSavingTopScene() {
  RoomLayoutHolder::Editing& editing = RoomLayoutHolder::editing();
  editing.currentEditingEquipments = editingEquipments;
  editing.currentEditingDecoLayout = decoRoom()->createDecoLayout();
  editing.currentRoomSlot = nullptr;
  Director::pushScene(createLayoutSaveingTopScene());
}

AnyFuture AdvanceLayoutDecoItemScene::save() {
  // It may have been dressed on another device meanwhile.
  editingEquipments.clothesId = UserData::viewer()->equipments.clothesId;
  // Decorations and equipment go in one call; the base class's save sends the decorations alone.
  return $deco().updateLayout(decoRoom()->createDecoLayout(), editingEquipments);
}
