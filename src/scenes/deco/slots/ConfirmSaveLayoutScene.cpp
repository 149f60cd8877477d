/*
 * Draws the edited room, takes a name for it and uploads both to one slot. The next button gets
 * through only with a finished picture and a valid name. Then RoomLayoutHolder::isStill compares
 * the slot at the server with roomLayout_, and upload runs only if they agree. After a mismatch or
 * a failed upload, lookAgain shows the slot's present content, so that the next attempt is
 * measured against what the player has now seen.
 */
#include "scenes/deco/slots/ConfirmSaveLayoutScene.h"

#include "platform/art/View.h"
#include "platform/display/Pixels.h"
#include "platform/text/Text.h"
#include "scenes/common/StageTextField.h"
#include "scenes/deco/slots/LayoutPicture.h"
#include "scenes/deco/slots/RoomLayoutHolder.h"
#include "service/Services.h"
#include "service/deco/DecoService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

class ConfirmSaveLayoutSceneView : public ViewOf<ConfirmSaveLayoutSceneView> {
 public:
  static constexpr auto File = "deco/confirm_save.svg";
  Part<TmButton> closeBtn{this, "closeBtn"}, btnNext{this, "btnNext"};
  Part<Text> tfMessage{this, "tfMessage"}, tfDataSlot{this, "tfDataSlot"};
  Part<Container> largePicture{this, "largePicture"}, smallPicture{this, "smallPicture"};
  Part<Container> nameBox{this, "nameBox"};
};

ConfirmSaveLayoutScene::ConfirmSaveLayoutScene(Ref<RoomLayout> roomLayout, int dataIndex,
                                               bool isPartyRoom)
    : roomLayout_(std::move(roomLayout)), dataIndex_(dataIndex), isPartyRoom_(isPartyRoom) {}

ConfirmSaveLayoutScene::~ConfirmSaveLayoutScene() = default;

void ConfirmSaveLayoutScene::initialize() {
  view_ = addChild(make<ConfirmSaveLayoutSceneView>());
  view_->tfDataSlot->setText(RoomLayoutHolder::slotLabel(dataIndex_));
  // The preview has to exist before showSlot, which draws into it at once.
  savedLayoutPreview_ = view_->smallPicture->addChild(make<LayoutPicture>(QSize(204, 152)));
  showSlot(roomLayout_);
  currentRoomPreview_ = view_->largePicture->addChild(make<LayoutPicture>(QSize(420, 314)));
  drawRoom();

  // A filled slot offers its old name for editing; an empty slot starts with an empty field.
  stfName_ = view_->nameBox->addChild(make<StageTextField>(
      roomLayout_ ? roomLayout_->name : QString(), LIMIT,
      StageTextField::Look{.blankMessage = "名前を入力", .width = 348, .height = 52}));
  stfName_->setName("stfName");
  view_->btnNext->sigTouch.add(this, &ConfirmSaveLayoutScene::onNext);
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
}

// Changes roomLayout_ together with the question and the thumbnail. onNext compares the server
// with roomLayout_, so it must never differ from what is on the screen.
void ConfirmSaveLayoutScene::showSlot(const Ref<RoomLayout>& slot) {
  roomLayout_ = slot;
  view_->tfMessage->setText("現在のお部屋のレイアウトを、" +
                            RoomLayoutHolder::slotLabel(dataIndex_) +
                            (slot ? "に上書き保存しますか？" : "に保存しますか？"));
  savedLayoutPreview_->showThumbnail(slot);
}

void ConfirmSaveLayoutScene::lookAgain() {
  auto show = [this](const Ref<RoomLayouts>& all) { showSlot(all->at(isPartyRoom_, dataIndex_)); };
  // If the layouts cannot be fetched, the screen stays as it was.
  $deco().getLayouts().then(this, show, [] {});
}

void ConfirmSaveLayoutScene::drawRoom() {
  // Cleared at the start, so that a new attempt after a failure is not refused because of the old
  // one.
  hasDrawingFailed_ = false;
  currentRoomPreview_->showEditedRoom().then(
      this, [this](const Ref<Pixels>& picture) { thumbnail_ = picture; },
      [this] { hasDrawingFailed_ = true; });
}

void ConfirmSaveLayoutScene::onNext() {
  // This comes before the test for a missing picture, which would otherwise swallow the touch
  // without a word. Closing the dialog starts the drawing again.
  if (hasDrawingFailed_) {
    TamveloDialog::showAlert("エラー", "お部屋の画像を読み込めなかったため、保存できません。")
        .then(this, &ConfirmSaveLayoutScene::drawRoom);
    return;
  }
  // The picture is still being drawn. The touch is ignored, because upload dereferences
  // thumbnail_.
  if (!thumbnail_) return;
  const QString& name = stfName_->text();
  if (name.isEmpty()) {
    TamveloDialog::showAlert("エラー", "名前を入力してください");
  } else if (name.size() > LIMIT) {
    TamveloDialog::showAlert("エラー", QString::number(LIMIT) + "文字以内で名前を入力してください");
  } else {
    // The lambda holds its own copy of the name, so what is uploaded is the text that was tested
    // above, even if the field changes while the server answers.
    RoomLayoutHolder::isStill(roomLayout_, dataIndex_, isPartyRoom_)
        .then(this, [this, name](bool isStill) { isStill ? upload(name) : lookAgain(); });
  }
}

void ConfirmSaveLayoutScene::upload(const QString& name) {
  const RoomLayoutHolder::Editing& room = RoomLayoutHolder::editing();
  // Both methods take the same arguments, so the kind of room only selects which of them is
  // called.
  auto send = isPartyRoom_ ? &DecoService::uploadPartyLayout : &DecoService::uploadLayout;
  HandleFutureUtil::syncNormal(($deco().*send)(dataIndex_, name, room.currentEditingEquipments,
                                               room.currentEditingDecoLayout, *thumbnail_),
                               15)
      .then(
          this,
          [this](const Ref<RoomLayout>& saved) {
            QString slot = RoomLayoutHolder::slotLabel(dataIndex_);
            // The scene stays until the player closes the message, and then hands the saved layout
            // to the scene below.
            TamveloDialog::showAlert("", "現在のレイアウトを" + slot + "に保存しました。")
                .then(this, [saved] { Director::popScene(1, saved); });
          },
          [this] { lookAgain(); });  // it may have been saved all the same
}
