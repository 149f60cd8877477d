/*
 * Confirms an upload with the picture and its title, and offers to share it. It expects to have
 * replaced the confirming scene, with the title's entry directly beneath it on the stack.
 */
#include "scenes/contest/CompleteUploadScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/contest/PhotoTouchButton.h"
#include "scenes/contest/RoomContestHelper.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct CompleteUploadSceneView : ViewOf<CompleteUploadSceneView> {
  static constexpr auto File = "contest/uploaded.svg";

  Part<Container> photoPlace{this, "photoPlace"};
  Part<Text> tfPhotoTitle{this, "tfPhotoTitle"};
  Part<TmButton> btnOk{this, "btnOk"}, closeBtn{this, "closeBtn"}, btnShare{this, "btnShare"};
};

}  // namespace

void CompleteUploadScene::initialize() {
  auto view = addChild(make<CompleteUploadSceneView>());
  view->photoPlace->addChild(PhotoTouchButton::pictureOf(picture_, PhotoTouchButton::LARGE));
  view->tfPhotoTitle->setText(RoomContestHelper::titleLine(*photo_));
  for (TmButton* button : {view->btnOk.get(), view->closeBtn.get()}) {
    // Takes away this scene and the one beneath it; popping one would lead back to the entry of a
    // photo already sent.
    button->sigTouch.add(this, [] { Director::popScene(2); });
  }
  view->btnShare->sigTouch.add(
      this, [this] { RoomContestHelper::pushShareScene(photo_, picture_, true); });
}
