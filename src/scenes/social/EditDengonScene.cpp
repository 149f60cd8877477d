/*
 * Lets the player edit one of two messages and, with a check box, write the same text to both.
 * showEditor builds the form and onEdit does the checking, saving and reporting for both scenes. A
 * subclass supplies the titles and the stored text, and its save picks the service call.
 */
#include "scenes/social/EditDengonScene.h"

#include "model/player/ChangeValues.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "quorbi/model/Errors.h"
#include "scenes/common/StageTextField.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/InputTextValidator.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Checkbox.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct EditDengonnSceneView : ViewOf<EditDengonnSceneView> {
  static constexpr auto File = "social/dengon_edit.svg";
  Part<Text> tfTitle{this, "tfTitle"}, tfAlso{this, "tfAlso"};
  Part<Container> textContainer{this, "textContainer"}, checkContainer{this, "checkContainer"};
  Part<TmButton> btnEdit{this, "btnEdit"}, closeBtn{this, "closeBtn"};
};

// For a forbidden word the error's data holds the word itself, which is put into the text so that
// the player knows what to change. Any other code gives the general message.
void tellDengonRefused(const Error& error) {
  if (error.code != Errors::NG_WORD) return Toast::show("伝言メッセージの更新に失敗しました", 2);
  Toast::show(
      "伝言の更新エラー。NGワードが含まれています。" + error.data.toString() + "はNGワードです。",
      3);
}

}  // namespace

void AbstractEditDengonScene::showEditor(const QString& title, const QString& alsoLabel,
                                         const QString& stored) {
  TouchGuard::of(this).disableGlobalTab(true).enableMouseEvent(true);
  auto view = addChild(make<EditDengonnSceneView>());
  view->tfTitle->setText(title);
  view->tfAlso->setText(alsoLabel);

  // Starts unchecked, so the other message is left alone unless the player ticks the box.
  auto both = make<Checkbox>(false, Art::make("social/dengon_edit.svg#InfoWinCheckBoxOn"),
                             Art::make("social/dengon_edit.svg#InfoWinCheckBoxOff"), 15, 15);
  both->setName("checkBoth");
  view->checkContainer->addChild(both);
  StageTextField::Look look{.fontSize = 28,
                            .blankMessage = "伝言を入力してください",
                            .width = 790,
                            .height = 230,
                            .multiline = true};
  // The box opens with the stored text. It gets the same LIMIT that onEdit checks again before
  // sending.
  auto field = view->textContainer->addChild(make<StageTextField>(stored, LIMIT, look));
  field->setName("messageText");

  // The lambda holds the field and the check box and reads them at the tap, so it sends what
  // stands there then.
  view->btnEdit->sigTouch.add(this, [=, this] { onEdit(field->text(), both->isChecked()); });
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}

// A text that fails the check is not sent, and the scene stays open. On success the scene is
// popped only after the alert has been answered; on failure it is not popped, so the text can be
// corrected and sent again.
void AbstractEditDengonScene::onEdit(const QString& text, bool both) {
  if (!InputTextValidator::check(text, LIMIT)) return;
  HandleFutureUtil::syncQuietly(save(text, both))
      .then(
          this,
          [this] {
            TamveloDialog::showAlert("完了", "伝言メッセージを入力しました。").then(this, [] {
              Director::popScene();
            });
          },
          [](const Error& error) { tellDengonRefused(error); });
}

void EditDengonScene::initialize() {
  showEditor("みんなへの伝言", "ぽむる友への伝言も、同じ内容にする", UserData::viewer()->message);
}

Future<Ref<ChangeValues>> EditDengonScene::save(const QString& text, bool both) {
  return $userData().updateMessage(text, both);
}

void EditFriendDengonScene::initialize() {
  showEditor("ぽむる友への伝言", "みんなへの伝言も、同じ内容にする",
             UserData::viewer()->friendMessage);
}

// With the box ticked this makes the same call as EditDengonScene with its box ticked, since
// updateMessage can write both. Otherwise only the friends' message is updated, and the one for
// everyone stays as it was.
Future<Ref<ChangeValues>> EditFriendDengonScene::save(const QString& text, bool both) {
  return both ? $userData().updateMessage(text, true) : $userData().updateFriendMessage(text);
}
