/*
 * Places the selected piece. Positions from the editor's touch area are turned into the room's
 * units and handed to `LayoutHelper`, while the panel's completion and a clear of the room both
 * lead back to the choice mode. The side buttons are off until the panel has come up, and the
 * touch area is switched on at that moment too. An editor with a finger also gets the guide until
 * it has been read.
 */
#include "scenes/deco/modes/LayoutDecoItemMode.h"

#include "scenes/deco/LayoutHelper.h"
#include "scenes/deco/modes/RoomTouchArea.h"
#include "scenes/deco/panel/LayoutPanel.h"
#include "ui/guide/KurageExplain.h"
#include "zel/display/LayoutConst.h"

void LayoutDecoItemMode::enterMode() {
  Ref<LayoutDecoItemScene> scene = editor();
  LayoutHelper::sigSetPosition.add(this, [this] { editor()->refreshBehindFrontToggle(); });
  scene->roomTouchArea->sigTouch.add(this, &LayoutDecoItemMode::drag);
  scene->layoutPanel->sigComplete.add(this, &LayoutDecoItemMode::finish);
  scene->sigAllClear.add(this, &LayoutDecoItemMode::finish);

  scene->setSideButtonDisable();
  scene->layoutPanel->show().then(this, &LayoutDecoItemMode::onPanelShown);
  if (scene->finger && !*alreadyShowMessage) guide(*alreadyShowMessage);
  scene->hideButtons();
}

void LayoutDecoItemMode::exitMode() {
  dropCallbacks();
}

void LayoutDecoItemMode::onPanelShown() {
  editor()->setSideButtonEnable();
  editor()->roomTouchArea->setEnabled(true);
}

void LayoutDecoItemMode::drag(QPointF place) {
  Ref<DecoItemSprite> piece = editor()->selectedItemSprite();
  if (!piece) return;
  Ref<RoomContainerBase> container = editor()->roomContainer();
  // Takes off the container's offset, then the scale. With the container at (20, 0), a touch at
  // (120, 50) becomes (100, 50); a scale of 2 would make that (50, 25).
  QPointF inRoom = place - QPointF(container->x(), container->y());
  LayoutHelper::setPositionByTouchPoint(*piece, inRoom / LayoutConst::ROOM_OBJECT_SCALE);
}

void LayoutDecoItemMode::finish() {
  editor()->transitChoiceItemMode();
}

// Needs a selected piece, which it points at. The flag is written only when the explanation ends,
// so the reference must outlive this call, as the static flag does.
void LayoutDecoItemMode::guide(bool& isRead) {
  constexpr double Scale = LayoutConst::ROOM_OBJECT_SCALE;
  Ref<LayoutDecoItemScene> scene = editor();
  Ref<Node> finger = scene->addChild(scene->finger);
  const DecoItemSprite& piece = *scene->selectedItemSprite();
  finger->setRotation(0);
  // Multiplying by the scale turns the piece's units into larger or smaller ones on screen, the
  // reverse of the division in `drag`.
  finger->setPosition(piece.x() * Scale - 80, (piece.y() + piece.itemHeight()) * Scale - 50);
  finger->setVisible(true);

  const QStringList texts{
      "部屋にアイテムが置かれたね。\n\nそれじゃあ、配置する位置を決めてみてよ。",
      "部屋のどこかをタッチすると、その位置にアイテムは\n移動するよ。\nフフフ…",
      "位置が決まったら、\n「この位置に決定」のボタンを押して、位置を確定させるんだよ。フフフ…"};
  KurageExplain::simpleShow(scene, texts, 0.8).then(this, [finger, &isRead] {
    isRead = true;
    finger->setVisible(false);
  });
  // Relies on the explanation being the scene's last child, so nothing may be added to the scene
  // after `simpleShow` and before this.
  scene->children().back().as<KurageExplain>()->sigShowText.add(this, [finger](int line) {
    if (line != 2) return;
    finger->setRotation(90);
    finger->setPosition(727, 466);
  });
}
