/*
 * Lets the player shift the table and the object in the full editor. The helper is made on the
 * first entry and used again later, while `request` decides on each entry which sides get controls
 * and full opacity. Confirming just returns to the choice mode; cancelling also brings back a
 * former piece if the request names one.
 */
#include "scenes/deco/modes/MoveTableAndObjMode.h"

#include "model/ClientConfig.h"
#include "model/itemInfo/equipment/ItemInfoFurniture.h"
#include "scenes/deco/AdvanceLayoutDecoItemScene.h"
#include "zel/core/Director.h"

namespace {

/// The pieces' touch areas, which developers see, would cover what is moved.
void showDebugLayer(bool shows) {
  if (const Ref<Container>& layer = Director::debugLayerWithoutOffset()) layer->setVisible(shows);
}

}  // namespace

void MoveTableAndObjMode::enterMode() {
  auto scene = editor<AdvanceLayoutDecoItemScene>();
  // Made once, so that its signals are not connected again on each entry. It keeps the equipments
  // and the room container it was given then.
  if (!helper_) {
    helper_ =
        keep(make<MoveTableAndObjHelper>(&scene->editingEquipments, scene->roomContainer(), this));
    helper_->sigOk.add(this, [this] { editor()->transitChoiceItemMode(false); });
    helper_->sigCancel.add(this, &MoveTableAndObjMode::onCancel);
  }
  scene->hideButtons();
  showDebugLayer(false);
  // What can be shifted is shown at full opacity; `exitMode` puts the player's setting back.
  if (!request.disableTable) scene->setTableOpacity(100);
  if (!request.disableObj) scene->setObjOpacity(100);
  helper_->setVisibleTableUi(!request.disableTable);
  helper_->setVisibleObjUi(!request.disableObj);
  helper_->start();
}

void MoveTableAndObjMode::exitMode() {
  showDebugLayer(true);
  editor<AdvanceLayoutDecoItemScene>()->setTableAndObjOpacity(
      ClientConfig::instance().objAndTableOpacityWhenLayoutDeco);
}

void MoveTableAndObjMode::onCancel() {
  auto scene = editor<AdvanceLayoutDecoItemScene>();
  scene->transitChoiceItemMode(false);
  // Taken out of the request now, because the replacement ends later, when the request may already
  // be filled for another entry.
  Ref<ItemInfoFurniture> former = request.revertItemInfo;
  bool inOtherSlot = request.revertItemPlaceAnotherPosition;
  if (!former) return;
  // The helper equips the piece only when this is done, as it moves the picture in the slot
  // straight afterwards.
  scene->replaceTableOrObj(former, inOtherSlot).then(this, [this, former, inOtherSlot] {
    helper_->revertItem(*former, inOtherSlot);
  });
}
