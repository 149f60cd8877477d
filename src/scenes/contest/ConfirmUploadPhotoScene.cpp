/*
 * Previews an entry and uploads it when the player goes on. Going back pops the scene and sends
 * nothing; a finished upload hands the same photo and picture to the completion scene.
 */
#include "scenes/contest/ConfirmUploadPhotoScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/contest/CompleteUploadScene.h"
#include "scenes/contest/PhotoTouchButton.h"
#include "service/RoomContestService.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct ConfirmUploadPhotoSceneView : ViewOf<ConfirmUploadPhotoSceneView> {
  static constexpr auto File = "contest/confirm.svg";

  Part<Container> photoPlace{this, "photoPlace"};
  Part<Text> tfPhotoTitle{this, "tfPhotoTitle"}, tfTokumei{this, "tfTokumei"};
  Part<TmButton> btnReturn{this, "btnReturn"}, btnNext{this, "btnNext"};
};

}  // namespace

void ConfirmUploadPhotoScene::initialize() {
  auto view = addChild(make<ConfirmUploadPhotoSceneView>());
  view->photoPlace->addChild(PhotoTouchButton::pictureOf(picture_, {372, 279}));
  view->tfPhotoTitle->setText(photo_->title);
  view->tfTokumei->setText(photo_->hideName ? "匿名で投稿する" : "ユーザー名を公開して投稿する");
  view->btnReturn->sigTouch.add(this, [] { Director::popScene(); });
  view->btnNext->sigTouch.add(this, [this] {
    // There is no handler for failure here: the scene simply stays, with photo_ and picture_
    // unchanged for another tap.
    HandleFutureUtil::syncNormal($roomContest().uploadPhoto(photo_, *picture_), 30)
        .then(this, [this] {
          // Replaces this scene instead of pushing on top of it, because CompleteUploadScene pops
          // two scenes and counts on this one being gone.
          Director::replaceSceneWithoutClearStack(make<CompleteUploadScene>(photo_, picture_));
        });
  });
}
