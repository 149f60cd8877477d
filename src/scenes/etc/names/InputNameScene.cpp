#include "scenes/etc/names/InputNameScene.h"

#include <map>

#include "model/player/PerPlayer.h"
#include "platform/art/View.h"
#include "platform/base/App.h"
#include "platform/text/Text.h"
#include "platform/time/Clock.h"
#include "quorbi/model/Errors.h"
#include "scenes/common/StageTextField.h"
#include "scenes/etc/Mascot.h"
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

constexpr double SecondsToNextTry = 20;

}  // namespace

void InputNameScene::initialize() {
  auto view = addChild(make<InputNameSceneView>());
  view->tfTitle->setText(isPomul() ? "ぽむるてきろに名前をつけよう" : "あなたの名前をおしえてね");
  view->tfSpeech->setText(isPomul() ? "どんな名前に なるのかな？" : "なんて よべば いいかな？");
  Mascot::standAt(*view->pomul, isPomul() ? "ukiuki" : "stop_front");
  auto stfName = addNameBox(*view->btnSearch);
  view->btnOmakase->sigTouch.add(this, [=, this] {
    stfName->setText(isPomul() ? InitialNameHelper::choicePomulNameAtRandom()
                               : InitialNameHelper::choiceUserNameAtRandom());
  });
}

void InputNameScene::updateName(const QString& name) {
  if (std::exchange(isNamed_, true)) return;
  nameInRecord(whose) = name;
  deliver(whose, name);
  Director::popScene();
}

/// Until the server has the name, a restart would take it away again.
void InputNameScene::deliver(Whose whose, const QString& name, bool isFirstTry) {
  static PerPlayer<std::map<Whose, QString>> chosen;  // the last names that were given here
  (*chosen)[whose] = name;
  send(whose, name).onError(app(), [=, player = playerChanges()](const Error& error) {
    if (error.code == Errors::NG_WORD) {
      auto refused = subject(whose) + "にNGワードが含まれています。" + error.data.toString();
      return Toast::show(refused + "はNGワードです。", 3);
    }
    if (isFirstTry) Toast::show(subject(whose) + "の送信に失敗しました", 2);
    // With the failure, the record has been brought up to what the server knows.
    if (player == playerChanges() && (*chosen)[whose] == name) nameInRecord(whose) = name;
    Clock::after(app(), SecondsToNextTry, [=] {
      const QString& present = nameInRecord(whose);
      bool isWanted = player == playerChanges() && (present == name || present.isEmpty());
      if (isWanted) deliver(whose, name, /*isFirstTry=*/false);
    });
  });
}
