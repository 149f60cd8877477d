/*
 * Shows a single notice with its poster and offers what suits the viewer. The texts and buttons
 * are set at once from the two objects given to the constructor, while the face and the room
 * picture are added when they arrive. Deleting asks first, then waits for the service before the
 * page closes.
 */
#include "scenes/recruit/WatchPostedRecruitScene.h"

#include "helper/player/ProfileImageHelper.h"
#include "platform/art/View.h"
#include "platform/display/Bitmap.h"
#include "platform/text/Text.h"
#include "scenes/recruit/RecruitHelper.h"
#include "scenes/room/RoomLoadingUtil.h"
#include "service/RecruitService.h"
#include "service/Services.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct WatchPostedRecruitSceneView : ViewOf<WatchPostedRecruitSceneView> {
  static constexpr auto File = "recruit/notice.svg";
  Part<Container> face{this, "face"}, room{this, "room"};
  Part<Text> tfName{this, "tfName"}, tfLevel{this, "tfLevel"}, tfMessage{this, "tfMessage"},
      tfNademawari{this, "tfNademawari"}, tfPeriod{this, "tfPeriod"}, tfNum{this, "tfNum"};
  Part<TmButton> btnReturn{this, "btnReturn"}, btnGoRoom{this, "btnGoRoom"},
      btnRequest{this, "btnRequest"}, btnDelete{this, "btnDelete"};

  // Decides by the poster's id what the viewer may do: the player's own notice has only the delete
  // button, another's has the request and the visit.
  void show(const Recruit& notice, const UserData& poster) const {
    tfName->setText(poster.userName);
    tfLevel->setText(RecruitHelper::createPosterText(poster, ":"));
    tfMessage->setMultiline(true);
    tfMessage->set(&TextStyle::height, 310);
    tfMessage->setText(notice.message);
    tfNademawari->setText(RecruitHelper::createStrokeFrequencyText(notice.strokeFrequency));
    // A posted notice's period is shown as a date and time, unlike the draft's, which is a number
    // of days.
    tfPeriod->setText(DisplayStringUtil::date_MDHMM(notice.period));
    // A number gets "あと" in front, so 3 reads "あと3人"; without a limit the text is just "制限なし".
    tfNum->setText((notice.num == Recruit::NO_LIMIT ? "" : "あと") +
                   RecruitHelper::createNumText(notice.num));
    bool isOwn = poster.id == UserData::viewer()->id;
    btnDelete->setVisible(isOwn);
    btnRequest->setVisible(!isOwn);
    btnGoRoom->setVisible(!isOwn);
  }
};

}  // namespace

void WatchPostedRecruitScene::initialize() {
  auto view = addChild(make<WatchPostedRecruitSceneView>());
  view->show(*recruit_, *poster_);
  showPictures(view->face, view->room);

  view->btnGoRoom->sigTouch.add(this, [this] {
    TransitSceneUtil::transitOtherUserRoomScene(poster_, false, /*fromRecruit=*/true);
  });
  view->btnRequest->sigTouch.add(this, [this, view] {
    TransitSceneUtil::transitFriendRequestMessageScene(poster_, true)
        .then(this, [view](bool wasSent) {
          // Once a request has been sent the button stays disabled on this page; if the player
          // turned back without sending, he can still use it.
          if (wasSent) view->btnRequest->setEnabled(false);
        });
  });
  view->btnDelete->sigTouch.add(this, &WatchPostedRecruitScene::askToDelete);
  view->btnReturn->sigTouch.addOnce(this, [] { Director::popScene(); });
}

// The two pictures load independently, so either may come first or be missing without holding up
// the other or the page.
void WatchPostedRecruitScene::showPictures(const Ref<Container>& face, const Ref<Container>& room) {
  ProfileImageHelper::getProfileImage(poster_->personId)
      .then(this, [face](const Ref<Node>& picture) {
        picture->setWidth(66);
        picture->setHeight(66);
        face->addChild(picture);
      });
  make<RoomLoadingUtil>(poster_->equipments, poster_->decoLayout)
      ->createImage()
      .then(this, [room](const Ref<Bitmap>& picture) {
        picture->setName("roomPicture");
        picture->setScale(0.7);
        room->addChild(picture);
      });
}

// The service call names no notice, so it doesn't depend on recruit_; show offers the button only
// on the player's own.
void WatchPostedRecruitScene::askToDelete() {
  TamveloDialog::showQuestionDialog("", "投稿を削除してもよいですか？")
      .then(this, [this](bool yes) {
        if (!yes) return;
        HandleFutureUtil::syncNormal($recruit().deleteRecruit()).then(this, [] {
          // Closes the page only after the deletion has succeeded. The board's first page asks for
          // the notice again when it becomes active, and so offers posting once more.
          Director::popScene();
          Toast::show("投稿を削除しました", 2);
        });
      });
}
