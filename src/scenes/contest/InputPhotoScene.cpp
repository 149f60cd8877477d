/*
 * Collects what the player says about a photo before it is confirmed. The picture comes in with
 * the scene's data and is shown small, beside a title field and a checkbox that starts from the
 * client's configuration. The next button passes both answers to confirm(), which puts them into a
 * new RoomPhoto and pushes the confirming scene with the same pixels.
 */
#include "scenes/contest/InputPhotoScene.h"

#include "model/ClientConfig.h"
#include "platform/art/View.h"
#include "scenes/common/StageTextField.h"
#include "scenes/contest/ConfirmUploadPhotoScene.h"
#include "scenes/contest/PhotoTouchButton.h"
#include "util/InputTextValidator.h"
#include "zel/core/Director.h"
#include "zel/display/Checkbox.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct InputPhotoSceneView : ViewOf<InputPhotoSceneView> {
  static constexpr auto File = "contest/input.svg";

  Part<Container> titlePlace{this, "titlePlace"}, checkPlace{this, "checkPlace"},
      photoPlace{this, "photoPlace"};
  Part<Node> checkOn{this, "InfoWinCheckBoxOn"}, checkOff{this, "InfoWinCheckBoxOff"};
  Part<TmButton> btnReturn{this, "btnReturn"}, btnNext{this, "btnNext"};
};

}  // namespace

void InputPhotoScene::initialize() {
  auto view = addChild(make<InputPhotoSceneView>());
  // Only this small view is cropped: of 800 x 800 pixels it shows the middle 800 x 600, at a scale
  // of 0.4. The confirming scene gets the pixels whole.
  view->photoPlace->addChild(
      PhotoTouchButton::pictureOf(data["bitmap_data"].toObject<Pixels>(), {320, 240}));
  auto title = view->titlePlace->addChild(
      make<StageTextField>(QString(), TITLE_LIMIT,
                           StageTextField::Look{.blankMessage = "タイトルを入力してください",
                                                .width = 778,
                                                .height = 60,
                                                .marginHeight = 15}));
  view->checkOn->removeFromParent();
  view->checkOff->removeFromParent();
  auto hideName = view->checkPlace->addChild(make<Checkbox>(
      ClientConfig::instance().hideNameAtContest, view->checkOn.ref(), view->checkOff.ref()));
  hideName->setName("hideName");

  view->btnReturn->sigTouch.add(this, [] { Director::popScene(); });
  // The field and the checkbox are captured by value, as the handler runs after initialize() has
  // returned.
  view->btnNext->sigTouch.add(this, [=, this] { confirm(title->text(), hideName->isChecked()); });
}

void InputPhotoScene::confirm(QString title, bool hideName) {
  if (!InputTextValidator::check(title, TITLE_LIMIT, "タイトル")) return;
  auto photo = make<RoomPhoto>();
  // The line breaks go after the check, and without a space in their place: "My\r\nroom" becomes
  // "Myroom".
  photo->title = title.remove(u'\r').remove(u'\n');
  photo->hideName = hideName;
  Director::pushScene(make<ConfirmUploadPhotoScene>(photo, data["bitmap_data"].toObject<Pixels>()));
}
