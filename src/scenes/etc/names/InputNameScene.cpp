/*
 * Asks for a first name and closes as soon as one has passed the checks, without waiting for the
 * server. Since the scene is gone when the answer comes, an error is reported by the app through a
 * toast.
 */
#include "scenes/etc/names/InputNameScene.h"

#include "platform/art/View.h"
#include "platform/base/App.h"
#include "platform/text/Text.h"
#include "quorbi/model/Errors.h"
#include "scenes/common/StageTextField.h"
#include "scenes/etc/Mascot.h"
#include "service/UserDataService.h"
#include "ui/toast/Toast.h"
#include "util/InitialNameHelper.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct InputNameSceneView : ViewOf<InputNameSceneView> {
  static constexpr auto File = "etc/input_name.svg";
  Part<Text> tfTitle{this, "tfTitle"}, tfSpeech{this, "tfSpeech"};
  Part<Container> pomul{this, "pomul"};
  Part<TmButton> btnSearch{this, "btnSearch"}, btnOmakase{this, "btnOmakase"};
};

}  // namespace

void InputNameScene::initialize() {
  auto view = addChild(make<InputNameSceneView>());
  view->tfTitle->setText(isPomul() ? "ぽむるてきろに名前をつけよう" : "あなたの名前をおしえてね");
  view->tfSpeech->setText(isPomul() ? "どんな名前に なるのかな？" : "なんて よべば いいかな？");
  Mascot::standAt(*view->pomul, isPomul() ? "ukiuki" : "stop_front");
  auto stfName = addNameBox(*view->btnSearch);
  // This only fills the box. The name still goes through the checks when he taps the other button,
  // and he may draw again or change it.
  view->btnOmakase->sigTouch.add(this, [=, this] {
    stfName->setText(isPomul() ? InitialNameHelper::choicePomulNameAtRandom()
                               : InitialNameHelper::choiceUserNameAtRandom());
  });
}

void InputNameScene::updateName(const QString& name) {
  // A second tap before the scene has gone would send the name twice and close one scene too many.
  if (std::exchange(isNamed_, true)) return;
  auto field = isPomul() ? &UserData::pomulName : &UserData::userName;
  // The handler takes a copy of whose and nothing else from the scene, and hangs on the app, so it
  // outlives the page.
  $userData().giveFirstName(field, name).onError(app(), [whose = whose](const Error& error) {
    // For a forbidden word the error's data is added to the message, so that he sees which part
    // was refused.
    if (error.code == Errors::NG_WORD) {
      auto refused = subject(whose) + "にNGワードが含まれています。" + error.data.toString();
      return Toast::show(refused + "はNGワードです。", 3);
    }
    Toast::show(subject(whose) + "の送信に失敗しました", 2);
  });
  Director::popScene();
}
