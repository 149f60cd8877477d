/*
 * Replaces music, background and furniture while the editor runs. Two copies of the equipment work
 * together: editingEquipments holds what the player has chosen and is written before a load
 * begins, shown_ holds what the pictures in the room belong to. A picture that comes is put in and
 * its id copied to shown_; when one fails, the id is copied back the other way, unless the
 * subclass keeps the choice.
 */
#include "scenes/deco/EquipmentEditorScene.h"

#include "async/Futures.h"
#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoFurniture.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/FutureCreator.h"
#include "zel/loader/SoundLoader.h"
#include "zel/sound/XSoundManager.h"

namespace {
constexpr double EquipmentBusySeconds = 10;
}

void EquipmentEditorScene::initialize() {
  LayoutDecoItemScene::initialize();
  shown_ = editingEquipments;
  initialCdId = editingEquipments.cdId;
}

void EquipmentEditorScene::onPictureFailed(const Error&) {
  TamveloDialog::showAlert("", "アイテムの読み込みに失敗しました。");
}

bool EquipmentEditorScene::goesToTableSlot(const ItemInfo& furniture, bool placeAnotherPosition) {
  // A table sent to the other position gives true != true, so false and the object slot; an object
  // sent there gives false != true, so the table slot.
  return ItemInfoUtil::isTable(furniture) != placeAnotherPosition;
}

void EquipmentEditorScene::playMusic(const ItemInfoCd& cd) {
  // The name is copied into the callback, as cd is a reference that may be gone by then. A failure
  // brings a toast and leaves the chosen CD as it is.
  awaitLatest(
      musicChoices_, SoundLoader::load(cd.mp3), EquipmentBusySeconds,
      [name = cd.mp3](const Ref<Sound>& sound) {
        RoomBgmLocator::setBgm(make<XSound>(sound, 1, name));
        XSoundManager::playBgm(RoomBgmLocator::bgm());
      },
      [](const Error& error) { Toast::show(DisplayErrorUtil::reason(error), 2.5); });
}

Future<> EquipmentEditorScene::replaceWallAndFloor() {
  // Both are loaded even if one has changed, because they are drawn into one bitmap.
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
        // Read now and not when the load began: the ids fit the picture as long as each change of
        // them starts a new load.
        shown_.wallId = editingEquipments.wallId;
        shown_.floorId = editingEquipments.floorId;
        shown.complete();
      },
      [=, this](const Error& error) {
        if (!keepsChoiceWithoutPicture()) {
          editingEquipments.wallId = shown_.wallId;
          editingEquipments.floorId = shown_.floorId;
        }
        onPictureFailed(error);
        shown.completeError(error);
      });
  return shown.future();
}

Future<> EquipmentEditorScene::replaceTableOrObj(const Ref<ItemInfoFurniture>& info,
                                                 bool placeAnotherPosition) {
  bool inTableSlot = goesToTableSlot(*info, placeAnotherPosition);
  // Names the id field once for both copies of the equipment: object 42 sent to the table slot
  // ends up in shown_.tableId.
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
        if (!keepsChoiceWithoutPicture()) editingEquipments.*slot = shown_.*slot;
        onPictureFailed(error);
        shown.completeError(error);
      });
  return shown.future();
}

void EquipmentEditorScene::showFurniture(const ItemInfoFurniture& info, bool inTableSlot,
                                         const Ref<Loader>& clip) {
  Ref<DecoLayoutRoomContainer> room = decoRoom();
  bool isTable = ItemInfoUtil::isTable(info);
  int y = info.offsetY;
  if (inTableSlot) {
    // The piece's own offset plus the shift of the slot: -5 and 30 give 25.
    int x = info.offsetX + editingEquipments.getTableX();
    isTable ? room->replaceTable(clip, x, y) : room->replaceObjectAsTable(clip, x, y);
  } else {
    int x = info.offsetX + editingEquipments.getObjX();
    isTable ? room->replaceTableAsObject(clip, x, y) : room->replaceObject(clip, x, y);
  }
}

void EquipmentEditorScene::close() {
  // Music tried out here must not play on after leaving unsaved. The way out after saving goes
  // straight to returnPrevScene and keeps it.
  if (editingEquipments.cdId != initialCdId) RoomBgmLocator::disposeBgm();
  returnPrevScene();
}
