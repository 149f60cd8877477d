/*
 * Shows the edited room next to the saved layout and, on the player's word, opens an editor with
 * the saved one. Before that the layout is asked which items are lacking; a shortage ends in a
 * dialog and the scene stays open. Otherwise the shared editing state decides which editor opens.
 */
#include "scenes/deco/slots/ConfirmLoadLayoutScene.h"

#include "model/Item.h"
#include "model/itemInfo/ItemInfo.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/deco/slots/LayoutPicture.h"
#include "scenes/deco/slots/RoomLayoutHolder.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

class ConfirmLoadLayoutSceneView : public ViewOf<ConfirmLoadLayoutSceneView> {
 public:
  static constexpr auto File = "deco/confirm_load.svg";
  Part<TmButton> closeBtn{this, "closeBtn"}, btnNext{this, "btnNext"};
  Part<Text> tfMessage{this, "tfMessage"}, ftfName{this, "ftfName"};
  Part<Container> largePicture{this, "largePicture"}, smallPicture{this, "smallPicture"};
};

// Writes one line for each item, with its num as the count that is lacking. An item with num 2 and
// no info gives "不明なアイテムが2個、不足しています。" and a line break.
QString describeShortage(const std::vector<Ref<Item>>& missing) {
  QString lines;
  for (const Ref<Item>& item : missing) {
    Ref<ItemInfo> info = item->itemInfo();
    lines += (info ? info->name : "不明なアイテム") + "が" + QString::number(item->num) +
             "個、不足しています。\n";
  }
  return lines;
}

}  // namespace

void ConfirmLoadLayoutScene::initialize() {
  auto view = addChild(make<ConfirmLoadLayoutSceneView>());
  view->tfMessage->setText("現在のお部屋に、" + RoomLayoutHolder::slotLabel(dataIndex_) +
                           "のレイアウトを復元しますか？");
  // The layout is read without a test for null, so this scene may only be made for a filled slot.
  view->ftfName->setText(roomLayout_->name);
  view->smallPicture->addChild(make<LayoutPicture>(QSize(204, 152)))->showEditedRoom();
  view->largePicture->addChild(make<LayoutPicture>(QSize(420, 314)))->showThumbnail(roomLayout_);
  view->btnNext->sigTouch.add(this, &ConfirmLoadLayoutScene::onNext);
  view->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
}

void ConfirmLoadLayoutScene::onNext() {
  if (auto missing = roomLayout_->checkItemNum(); !missing.empty()) {
    TamveloDialog::showAllMessage("アイテム不足", describeShortage(missing));
    return;
  }
  const RoomLayoutHolder::Editing& editing = RoomLayoutHolder::editing();
  // A room slot is set only when a party room is being edited, and that editor needs it to know
  // its room. Null leads to the editor of the player's own room.
  if (editing.currentRoomSlot) {
    TransitSceneUtil::transitLayoutPartyRoomScene(editing.currentRoomSlot, roomLayout_->equipments,
                                                  roomLayout_->decoLayout);
  } else {
    TransitSceneUtil::transitLayoutDecoItemScene(roomLayout_->equipments, roomLayout_->decoLayout);
  }
}
