/*
 * Routes the care menu's item buttons to their pickers, and a chosen piece of equipment to the
 * room mode that previews it. The pickers opened by the balloon's handlers here send nothing back;
 * an equipment choice reaches preview through MenuMode.
 */
#include "scenes/home/care/MenuHelper.h"

#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "scenes/deco/lists/SelectDecoItemScene.h"
#include "scenes/home/care/MenuModeView.h"
#include "scenes/home/preview/PreviewMode.h"
#include "scenes/home/preview/SoundPreviewMode.h"
#include "scenes/room/RoomBaseScene.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/select/SelectEventItemScene.h"
#include "scenes/select/SelectMaterialScene.h"
#include "scenes/select/SelectPresentGiftItemScene.h"
#include "zel/core/Director.h"

void MenuHelper::connectItemLists(MenuModeView& menu) {
  menu.btnDecoItems->sigTouch.add(&menu, [] { Director::pushScene(make<SelectDecoItemScene>()); });
  menu.btnMaterial->sigTouch.add(&menu, [] { Director::pushScene(make<SelectMaterialScene>()); });
  menu.btnEvent->sigTouch.add(&menu, [] { Director::pushScene(make<SelectEventItemScene>()); });
  menu.btnGift->sigTouch.add(&menu,
                             [] { Director::pushScene(make<SelectPresentGiftItemScene>()); });
}

void MenuHelper::preview(RoomBaseScene& room, const Value& choice,
                         const Value& placeAnotherPosition) {
  // An empty choice returns before touch is switched off, so a picker left without choosing
  // changes nothing.
  if (!choice) return;
  auto item = choice.toObject<ItemInfoEquipment>();
  TouchManager::setEnableTouchArea(false);  // until the preview has its own buttons
  // A CD is equipment too, so it must be tested for before the general case. The position flag
  // isn't used for it.
  if (auto cd = item.as<ItemInfoCd>()) {
    auto mode = ModeHolder::get<SoundPreviewMode>();
    mode->selectItem = cd;
    return room.changeMode(mode);
  }
  auto mode = ModeHolder::get<PreviewMode>();
  // The mode gets its item before changeMode hands it to the room.
  mode->selectItem = item;
  mode->placeAnotherPosition = placeAnotherPosition.toFlag();
  room.changeMode(mode);
}
