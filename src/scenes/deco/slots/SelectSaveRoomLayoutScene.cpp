/*
 * Turns the shared slot screen into the one for saving: it shows the save title and button, and
 * opens a confirm scene with the chosen slot.
 */
#include "scenes/deco/slots/SelectSaveRoomLayoutScene.h"

#include "scenes/deco/slots/ConfirmSaveLayoutScene.h"
#include "zel/core/Director.h"

void SelectSaveRoomLayoutScene::initializeView() {
  view->titleSave->setVisible(true);
  view->btnSave->sigTouch.add(this, &SelectSaveRoomLayoutScene::onSave);
}

void SelectSaveRoomLayoutScene::refreshInfoPanelView() {
  SelectRoomLayoutSceneBase::refreshInfoPanelView();
  view->btnSave->setVisible(true);
}

void SelectSaveRoomLayoutScene::onSave() {
  Ref<RoomLayout> before = selectedLayout();
  auto onBack = [this, before] {
    // `before` is null for an empty slot, so a first save there counts as a change too.
    if (selectedLayout() != before) refreshSelectedSlot();
  };
  Director::pushScene(make<ConfirmSaveLayoutScene>(before, selectedIndex, isPartyRoom), {},
                      {this, onBack});
}
