/*
 * Builds the sign-in page, with two text boxes over the common view, and hands mail and password
 * to the base class once neither is empty.
 */
#include "scenes/etc/account/QuorbiLoginScene2.h"

#include "scenes/common/StageTextField.h"
#include "scenes/etc/account/LoginMethodsView.h"
#include "ui/dialog/TamveloDialog.h"

void QuorbiLoginScene2::initialize() {
  auto view = addView("etc/account/sign_in.svg", Purpose::SignIn);
  auto addBox = [this](const char* name, const QString& blank, int limit, double y) {
    StageTextField::Look look{.fontSize = 28, .blankMessage = blank, .width = 590, .height = 50};
    auto box = make<StageTextField>("", limit, look);
    box->setName(name);
    box->setPosition(240, y);
    return addChild(box);
  };
  auto stfMail = addBox("stfMail", "メールアドレス", 200, 155);
  stfMail->keyborardType = TextInput::Keyboard::Email;
  auto stfPassword = addBox("stfPassword", "パスワード", 50, 232);
  stfPassword->displayAsPassword = true;
  // The base class leaves this button unconnected when signing in, because the boxes exist only
  // here. They are read at the tap, so he can correct them and try again.
  view->btnMail->sigTouch.add(this, [=, this] { signIn(stfMail->text(), stfPassword->text()); });
}

void QuorbiLoginScene2::signIn(const QString& mail, const QString& password) {
  // With both empty he is told of the mail address alone.
  if (mail.isEmpty()) {
    TamveloDialog::showAlert("", "メールアドレスが入力されていません。");
  } else if (password.isEmpty()) {
    TamveloDialog::showAlert("", "パスワードが入力されていません");
  } else {
    loginWithMail(mail, password);
  }
}
