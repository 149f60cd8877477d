#include "scenes/deco/AdvanceLayoutDecoItemScene.h"

#include "async/Futures.h"
#include "helper/item/ItemInfoUtil.h"
#include "model/ClientConfig.h"
#include "model/itemInfo/ItemInfoCd.h"
#include "model/itemInfo/ItemInfoFloor.h"
#include "model/itemInfo/ItemInfoWall.h"
#include "scenes/deco/lists/SelectItemWhenLayoutScene.h"
#include "scenes/deco/modes/MoveTableAndObjMode.h"
#include "scenes/deco/modes/ScrollDecoMode.h"
#include "scenes/deco/panel/EditorTopButtons.h"
#include "scenes/deco/slots/LayoutSavingTopScene.h"
#include "scenes/deco/slots/RoomLayoutHolder.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "scenes/room/modes/ModeHolder.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "service/deco/DecoService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/parts/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/FutureCreator.h"
#include "zel/core/Director.h"
#include "zel/loader/SoundLoader.h"
#include "zel/sound/XSoundManager.h"

namespace {

constexpr double EquipmentBusySeconds = 10;

bool goesToTableSlot(const ItemInfo& furniture, bool placeAnotherPosition) {
  return ItemInfoUtil::isTable(furniture) != placeAnotherPosition;
}

}  // namespace

AdvanceLayoutDecoItemScene::AdvanceLayoutDecoItemScene(bool fromNoCharaRoom)
    : LayoutDecoItemScene(fromNoCharaRoom) {}

AdvanceLayoutDecoItemScene::~AdvanceLayoutDecoItemScene() = default;

void AdvanceLayoutDecoItemScene::initialize() {
  RoomLayoutHolder::editing().fromNoCharaRoom = fromNoCharaRoom;
  initializeEquipments();
  LayoutDecoItemScene::initialize();
  shown_ = editingEquipments;
  initialCdId = editingEquipments.cdId;

  using Self = AdvanceLayoutDecoItemScene;
  topButtons_ = addChild(make<EditorTopButtons>());
  topButtons_->btnKagu->sigTouch.add(this, &Self::onPushKaguButton);
  topButtons_->btnMoveTable->sigTouch.add(this, &Self::onPushMoveTableButton);
  topButtons_->btnScroll->sigTouch.add(this, &Self::onPushScrollButton);
  topButtons_->btnSaveAndLoad->sigTouch.add(this, &Self::onPushSaveAndLoadButton);
  topButtons_->sigChangeOpacity.add(this, &Self::setTableAndObjOpacity);
}

void AdvanceLayoutDecoItemScene::initializeEquipments() {
  const Equipments& own = UserData::viewer()->equipments;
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
  adjuster->request = {};
  changeMode(adjuster);
}

void AdvanceLayoutDecoItemScene::setTableAndObjOpacity(int value) {
  setTableOpacity(value);
  setObjOpacity(value);
}

void AdvanceLayoutDecoItemScene::setTableOpacity(int value) {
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
  editingEquipments.equip(*info, placeAnotherPosition);
  if (auto cd = info.as<ItemInfoCd>()) {
    playMusic(*cd);
  } else if (ItemInfoUtil::isWall(*info) || ItemInfoUtil::isFloor(*info)) {
    replaceWallAndFloor();
  } else {
    changeFurniture(info.as<ItemInfoFurniture>(), placeAnotherPosition);
  }
}

void AdvanceLayoutDecoItemScene::playMusic(const ItemInfoCd& cd) {
  awaitLatest(
      musicChoices_, SoundLoader::load(cd.mp3), EquipmentBusySeconds,
      [name = cd.mp3](const Ref<Sound>& sound) {
        RoomBgmLocator::setBgm(make<XSound>(sound, 1, name));
        XSoundManager::playBgm(RoomBgmLocator::bgm());
      },
      [](const Error& error) { Toast::show(DisplayErrorUtil::toString(error), 2.5); });
}

Future<> AdvanceLayoutDecoItemScene::replaceWallAndFloor() {
  Ref<Loader> wall = $loader().createLoader(editingEquipments.wall());
  Ref<Loader> floor = $loader().createLoader(editingEquipments.floor());
  Completer<> shown;
  awaitLatest(
      backgroundChoices_,
      Futures::parallel(FutureCreator::loader(wall), FutureCreator::loader(floor)),
      EquipmentBusySeconds,
      [=, this](const ParallelValues&) {
        decoRoom()->replaceWallAndFloor(RoomViewHelper::createWallAndFloorBitmap(wall, floor));
        wall->unload();
        floor->unload();
        shown_.wallId = editingEquipments.wallId;
        shown_.floorId = editingEquipments.floorId;
        shown.complete();
      },
      [=, this](const Error& error) {
        onPictureFailed(error, [this] {
          editingEquipments.wallId = shown_.wallId;
          editingEquipments.floorId = shown_.floorId;
        });
        shown.completeError(error);
      });
  return shown.future();
}

void AdvanceLayoutDecoItemScene::changeFurniture(const Ref<ItemInfoFurniture>& info,
                                                 bool placeAnotherPosition) {
  bool inTableSlot = goesToTableSlot(*info, placeAnotherPosition);
  auto before = (inTableSlot ? shown_.table() : shown_.obj()).as<ItemInfoFurniture>();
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

Future<> AdvanceLayoutDecoItemScene::replaceTableOrObj(const Ref<ItemInfoFurniture>& info,
                                                       bool placeAnotherPosition) {
  bool inTableSlot = goesToTableSlot(*info, placeAnotherPosition);
  int Equipments::* slot = inTableSlot ? &Equipments::tableId : &Equipments::objId;
  Completer<> shown;
  awaitLatest(
      inTableSlot ? tableChoices_ : objChoices_,
      FutureCreator::loader($loader().createLoader(info)), EquipmentBusySeconds,
      [=, this](const Ref<Loader>& clip) {
        showFurniture(*info, inTableSlot, clip);
        shown_.*slot = info->id;
        shown.complete();
      },
      [=, this](const Error& error) {
        onPictureFailed(error, [=, this] { editingEquipments.*slot = shown_.*slot; });
        shown.completeError(error);
      });
  return shown.future();
}

void AdvanceLayoutDecoItemScene::onPictureFailed(const Error&,
                                                 const std::function<void()>& takeChoiceBack) {
  takeChoiceBack();
  TamveloDialog::showAlert("", "アイテムの読み込みに失敗しました。");
}

void AdvanceLayoutDecoItemScene::showFurniture(const ItemInfoFurniture& info, bool inTableSlot,
                                               const Ref<Loader>& clip) {
  Ref<DecoLayoutRoomContainer> room = decoRoom();
  bool isTable = ItemInfoUtil::isTable(info);
  int y = info.offsetY;
  if (inTableSlot) {
    int x = info.offsetX + editingEquipments.getTableX();
    isTable ? room->replaceTable(clip, x, y) : room->replaceObjectAsTable(clip, x, y);
  } else {
    int x = info.offsetX + editingEquipments.getObjX();
    isTable ? room->replaceTableAsObject(clip, x, y) : room->replaceObject(clip, x, y);
  }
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
  return $deco().updateLayout(decoRoom()->createDecoLayout(), editingEquipments);
}

void AdvanceLayoutDecoItemScene::close() {
  if (editingEquipments.cdId != initialCdId) RoomBgmLocator::disposeBgm();
  returnPrevScene();
}
