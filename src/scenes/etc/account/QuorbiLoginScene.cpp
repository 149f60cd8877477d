/*
 * Shows the player's id and sends him on to sign in or to register. The id's caption depends on
 * the platform's person, so without a connection the scene connects first and shows it afterwards.
 * Success on the next page is passed on through this scene's own sigComplete.
 */
#include "scenes/etc/account/QuorbiLoginScene.h"

#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "platform/text/Text.h"
#include "quorbi/model/QuorbiConfig.h"
#include "scenes/etc/Mascot.h"
#include "scenes/etc/account/QuorbiLoginScene2.h"
#include "scenes/etc/account/QuorbiRegisterScene.h"
#include "util/HandleErrorHelper.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"

namespace {

struct QuorbiLoginSceneView : ViewOf<QuorbiLoginSceneView> {
  static constexpr auto File = "etc/account/login.svg";
  Part<Container> pomul{this, "pomul"};
  Part<Text> tfUserID{this, "tfUserID"};
  Part<TmButton> btnLogin{this, "btnLogin"}, btnRegister{this, "btnRegister"};
  Part<TmButton> btnCopy{this, "btnCopy"}, closeBtn{this, "closeBtn"};
};

}  // namespace

void QuorbiLoginScene::initialize() {
  auto view = addChild(make<QuorbiLoginSceneView>());
  Mascot::standAt(*view->pomul);
  view->btnLogin->sigTouch.add(this, [this] { goOnWith(make<QuorbiLoginScene2>()); });
  view->btnRegister->sigTouch.add(this, [this] { goOnWith(make<QuorbiRegisterScene>()); });
  view->btnCopy->sigTouch.add(this, [] { Account::copyUserId(); });
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });

  auto showId = [view] {
    QString caption = Account::person()->isQuorbiLogin() ? "ユーザーID: " : "ゲストユーザーID: ";
    view->tfUserID->setText(caption + UserData::viewer()->id);
  };
  const Ref<Quorbi>& quorbi = Quorbi::current();
  // Both are needed: without a person the caption would call him a guest unasked. When connecting
  // fails, he is sent home with a message.
  if (quorbi->isConnected() && quorbi->config()->user) return showId();
  HandleFutureUtil::syncNoTimeout(quorbi->connect(), true, false).then(this, showId, [] {
    HandleErrorHelper::showErrorAndTransitHome("通信エラーが発生しました。");
  });
}

// The next page goes back by two scenes, itself and this one. So the listener hangs on the app,
// and its Ref keeps this scene alive until it has passed the signal on.
void QuorbiLoginScene::goOnWith(const Ref<AbstractLoginScene>& next) {
  // This scene has ended by then.
  next->sigComplete.addOnce(app(), [self = Ref(this)] { self->sigComplete.dispatch(); });
  Director::pushScene(next);
}
