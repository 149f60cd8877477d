/*
 * Offers the linked ways for removal and runs each through the same steps in askAndRemove: ask,
 * call the platform, then show the outcome. The buttons differ only in the Quorbi method and the
 * texts that they hand over. After a removal the page stays open with its buttons set anew.
 */
#include "scenes/etc/account/DisconnectSnsScene.h"

#include "scenes/etc/account/LoginMethodsView.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"

DisconnectSnsScene::DisconnectSnsScene() = default;
DisconnectSnsScene::~DisconnectSnsScene() = default;

void DisconnectSnsScene::initialize() {
  view_ = addChild(make<LoginMethodsView>("etc/account/remove.svg"));
  view_->enableWhere(*Account::person(), true);
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  view_->btnMail->sigTouch.add(this, [this] {
    askAndRemove(&Quorbi::disconnectEmail, "登録しているメールアドレスを削除しますか？",
                 "メールアドレスを削除しました。");
  });
  view_->btnTwitter->sigTouch.add(this, [this] {
    askAndRemove(&Quorbi::disconnectTwitter, "Twitterとの連携を解除してもよろしいですか？",
                 "Twitterとの連携を解除しました。");
  });
  view_->btnMixi->sigTouch.add(this, [this] {
    askAndRemove(&Quorbi::disconnectMixi, "mixiとの連携を解除してもよろしいですか？",
                 "mixiとの連携を解除しました。");
  });
  view_->btnApple->sigTouch.add(this, [this] {
    // He has been told why by then, so no question follows.
    if (Account::refusesApple()) return;
    askAndRemove(&Quorbi::disconnectApple, "Appleアカウントのサインアウトしてもよろしいですか？",
                 "Appleアカウントのサインアウトをしました。");
  });
}

void DisconnectSnsScene::askAndRemove(Removal removal, const QString& question,
                                      const QString& done) {
  TamveloDialog::showQuestionDialog("確認", question).then(this, [=, this](bool yes) {
    if (!yes) return;
    // The method is called on the Quorbi that is current when he says yes, not when he tapped.
    HandleFutureUtil::syncNoTimeout(std::invoke(removal, *Quorbi::current()))
        .then(this, [=, this](const Ref<Person>& person) {
          // The buttons follow the person in the answer, and the page below hears of it before the
          // message opens.
          view_->enableWhere(*person, true);
          sigComplete.dispatch();
          TamveloDialog::showAlert("", done);
        });
  });
}
