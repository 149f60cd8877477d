/*
 * Lets the player type a user id and leads to the room of the player who has it. The search button
 * hands the field's text to search, which turns away the player's own id, validates the rest and
 * asks the user data service; onFound takes the answer. A hit is announced in an alert, and the
 * move to the room waits for that alert. Apart from this the scene shows the player's own id, as
 * soon as there is a connection.
 */
#include "scenes/social/SearchFriendByIdScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/common/StageTextField.h"
#include "scenes/etc/account/Account.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/InputTextValidator.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct SearchFriendByIdSceneView : ViewOf<SearchFriendByIdSceneView> {
  static constexpr auto File = "social/search_by_id.svg";
  Part<Container> textContainer{this, "textContainer"};
  Part<Text> tfUserID{this, "tfUserID"};
  Part<TmButton> btnSearch{this, "btnSearch"}, closeBtn{this, "closeBtn"};

  // Without a Quorbi login the label calls the id a provisional one (仮).
  void showOwnId() const {
    tfUserID->setText(
        (Account::person()->isQuorbiLogin() ? "あなたのユーザーID: " : "あなたの仮ユーザーID: ") +
        UserData::viewer()->id);
  }
};

}  // namespace

void SearchFriendByIdScene::initialize() {
  TouchGuard::enableMouseEventWhileActive(this);
  auto view = addChild(make<SearchFriendByIdSceneView>());
  StageTextField::Look look{
      .fontSize = 28, .blankMessage = "ユーザーID", .width = 790, .height = 50};
  auto field = view->textContainer->addChild(make<StageTextField>("", LIMIT, look));
  field->setName("searchText");
  field->keyborardType = TextInput::Keyboard::Number;
  // The own id is written at once if the connection stands, otherwise when connect() has
  // succeeded; the search doesn't wait for either.
  if (Quorbi::current()->isConnected()) {
    view->showOwnId();
  } else {
    Quorbi::current()->connect().then(this, [view] { view->showOwnId(); });
  }
  view->btnSearch->sigTouch.add(this, [this, field] { search(field->text()); });
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}

void SearchFriendByIdScene::search(const QString& id) {
  // The own id is compared before validation, so it gets its own alert and no request is sent.
  if (id == UserData::viewer()->id) {
    TamveloDialog::showAlert("", "入力されたIDは、あなたのユーザーIDです。");
  } else if (InputTextValidator::check(id, LIMIT, "ID")) {
    HandleFutureUtil::syncNormal($userData().getOther(id))
        .then(this, &SearchFriendByIdScene::onFound);
  }
}

void SearchFriendByIdScene::onFound(const Ref<UserData>& user) {
  // An empty reference is the answer for an id that nobody has, not a failed call.
  if (!user) {
    TamveloDialog::showAlert("", "ユーザーが見つかりません。IDが正しいかご確認ください。");
    return;
  }
  TamveloDialog::showAlert("ユーザー発見",
                           "ユーザーが見つかりました。該当ユーザーの部屋へ移動します。")
      .then(this, [user] { TransitSceneUtil::transitOtherUserRoomScene(user); });
}
