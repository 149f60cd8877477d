/*
 * Lets three check boxes show or hide the room's layers, one kind of decoration each. The layers
 * hold the truth: the boxes are read from them when the balloon comes on stage or is refreshed,
 * and a change of a box is written back to them.
 */
#include "scenes/deco/panel/DecoUiFukidashiShowKind.h"

#include "model/itemInfo/equipment/ItemInfoCeiling.h"
#include "model/itemInfo/equipment/ItemInfoOverWall.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"
#include "scenes/deco/LayoutDecoItemScene.h"

std::array<DecoUiFukidashiShowKind::Check, 3> DecoUiFukidashiShowKind::checks() const {
  return {{{btnCeiling.get(), &classOf<ItemInfoCeiling>()},
           {btnOverwall.get(), &classOf<ItemInfoOverWall>()},
           {btnSmallObj.get(), &classOf<ItemInfoSmallObj>()}}};
}

void DecoUiFukidashiShowKind::setUp() {
  ViewOf::setUp();
  for (const Check& check : checks()) {
    check.box->sigChange.add(this, [this, check] { onCheck(check); });
  }
}

void DecoUiFukidashiShowKind::onAddedToStage() {
  ViewOf::onAddedToStage();
  // Made without an editor, it has no layers to read.
  if (editor_) refreshChecked();
}

void DecoUiFukidashiShowKind::refreshChecked() {
  for (const Check& check : checks()) {
    // The first layer speaks for its kind, because `onCheck` switches all layers of a kind
    // together.
    check.box->setChecked(editor_->decoRoom()->getContainer(*check.kind).front()->visible());
  }
}

void DecoUiFukidashiShowKind::onCheck(const Check& check) {
  const Ref<DecoItemSprite>& selected = editor_->selectedItemSprite();
  // Ticks the box again before it is read below, so the layers with the selected piece stay
  // visible.
  if (selected && check.kind->isInstance(selected->itemInfo)) check.box->setChecked(true);
  Ref<DecoLayoutRoomContainer> room = editor_->decoRoom();
  room->setLayersVisible(room->getContainer(*check.kind), check.box->isChecked());
}
