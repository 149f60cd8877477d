#pragma once

#include "platform/art/View.h"
#include "scenes/etc/account/Account.h"
#include "zel/ui/component/TmButton.h"

/// A page with one button for each way to sign in. It hides those that the device doesn't offer.
class LoginMethodsView : public View {
 public:
  explicit LoginMethodsView(const char* file) : View(file) {}

  Part<TmButton> closeBtn{this, "closeBtn"}, btnMail{this, "btnMail"};
  Part<TmButton> btnTwitter{this, "btnTwitter"}, btnMixi{this, "btnMixi"},
      btnApple{this, "btnApple"};

  /// Enables the ways that the account has, or else those that it lacks.
  void enableWhere(const Person& person, bool isLinked) {
    btnMail->setEnabled(person.emailLogin() == isLinked);
    btnTwitter->setEnabled(person.twitterLogin() == isLinked);
    btnMixi->setEnabled(person.mixiLogin() == isLinked);
    btnApple->setEnabled(person.appleLogin() == isLinked);
  }

 protected:
  void setUp() override {
    View::setUp();
    if (!Account::offersOnlyMail()) return;
    labelOtherMethod->setVisible(false);
    for (TmButton* button : {btnTwitter.get(), btnMixi.get(), btnApple.get()}) {
      button->setVisible(false);
    }
  }

 private:
  Part<Node> labelOtherMethod{this, "labelOtherMethod"};
};
