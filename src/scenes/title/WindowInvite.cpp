/*
 * Takes the ID of the inviting player and sends it to the user data service. An empty field only
 * brings an alert. Touching btnNo, or closing the alert after a success, dispatches sigComplete;
 * after an error the signal is not sent, so the player can correct the ID and try again.
 */
#include "scenes/title/WindowInvite.h"

#include "quorbi/model/Errors.h"
#include "scenes/common/StageTextField.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/BusyWait.h"

WindowInvite::WindowInvite() = default;
WindowInvite::~WindowInvite() = default;

void WindowInvite::setUp() {
  ViewOf::setUp();
  StageTextField::Look look{
      .fontSize = 24, .blankMessage = "ユーザーIDを入力", .width = 550, .height = 50};
  userId_ = make<StageTextField>("", 100, look);
  userId_->setName("userId");
  userId_->setPosition(50, 170);
  addChild(userId_);
  userId_->keyborardType = TextInput::Keyboard::Number;
  btnYes->sigTouch.add(this, &WindowInvite::send);
  btnNo->sigTouch.add(this, [this] { sigComplete.dispatch(); });
}

void WindowInvite::send() {
  if (userId_->text().isEmpty()) {
    TamveloDialog::showAlert("", "ユーザーIDを入力してください");
    return;
  }
  // The player is told whatever becomes of this window.
  BusyWait::during($userData().setInviteUserId(userId_->text()))
      .then(
          &$userData(),
          [self = Ref(this)] {
            // The captured self keeps the window alive through the request and the alert, so
            // sigComplete can still be dispatched if the window has been let go meanwhile.
            TamveloDialog::showAlert(
                "",
                "招待が成立しました。。ゲームを進め、レベルが3になった時点で招待ボーナスが付与されます。")
                .then(self.get(), [self] { self->sigComplete.dispatch(); });
          },
          [](const Error& error) {
            // An ID that belongs to nobody is an ordinary typing mistake and gets its own message;
            // other errors go to the common display.
            if (error.code != Errors::NO_USER_DATA) {
              DisplayErrorUtil::show(error);
              return;
            }
            TamveloDialog::showAlert(
                "",
                "入力したIDのユーザーは存在しません。ユーザーIDが正しく入力されているか、ご確認ください。");
          });
}
