/*
 * Adds loading and deleting to the list of slots. Loading hands the selected layout to a
 * confirming scene. Deleting asks the player, then checks that the slot is unchanged at the
 * server, and only then deletes; the slot is drawn again after the deletion or a mismatch.
 */
#include "scenes/deco/slots/SelectLoadRoomLayoutScene.h"

#include "scenes/deco/slots/ConfirmLoadLayoutScene.h"
#include "scenes/deco/slots/RoomLayoutHolder.h"
#include "service/Services.h"
#include "service/deco/DecoService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"

// Runs before the layouts have been fetched, so it only wires the buttons; the selection is read
// at the touch.
void SelectLoadRoomLayoutScene::initializeView() {
  view->titleLoad->setVisible(true);
  view->btnDelete->sigTouch.add(this, &SelectLoadRoomLayoutScene::onDelete);
  view->btnLoad->sigTouch.add(this, [this] {
    Director::pushScene(make<ConfirmLoadLayoutScene>(selectedLayout(), selectedIndex));
  });
}

void SelectLoadRoomLayoutScene::refreshInfoPanelView() {
  SelectRoomLayoutSceneBase::refreshInfoPanelView();
  for (TmButton* button : {view->btnLoad.get(), view->btnDelete.get()}) {
    button->setVisible(true);
    // An empty slot disables both buttons, and therefore onDelete and the confirming scene can
    // read the layout without a test for null.
    button->setEnabled(bool(selectedLayout()));
  }
}

void SelectLoadRoomLayoutScene::onDelete() {
  // Held through the question and the check, so that the layout deleted is the one named in the
  // question.
  Ref<RoomLayout> slot = selectedLayout();
  QString question =
      RoomLayoutHolder::slotLabel(selectedIndex) + "『" + slot->name + "』を削除しますか？";
  TamveloDialog::showQuestionDialog("データ削除", question).then(this, [this, slot](bool yes) {
    if (!yes) return;
    RoomLayoutHolder::isStill(slot, slot->index, isPartyRoom)
        .then(this,
              [this, slot](bool isStill) { isStill ? deleteLayout(slot) : refreshSelectedSlot(); });
  });
}

void SelectLoadRoomLayoutScene::deleteLayout(const Ref<RoomLayout>& slot) {
  HandleFutureUtil::syncNormal(isPartyRoom ? $deco().deletePartyLayout(slot)
                                           : $deco().deleteLayout(slot))
      .then(this, [this] { refreshSelectedSlot(); });
}
