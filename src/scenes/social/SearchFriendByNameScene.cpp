/*
 * Lets the player type a name and opens a list of the players who bear it. The search button hands
 * the field's text to search, which validates it, asks the user data service and pushes
 * SearchByNameResultScene with the users found. With a bad name or no hit an alert appears and
 * this scene stays, so the player can correct the text and try again.
 */
#include "scenes/social/SearchFriendByNameScene.h"

#include "platform/art/View.h"
#include "scenes/common/StageTextField.h"
#include "scenes/social/SearchByNameResultScene.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/InputTextValidator.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct SearchFriendByNameSceneView : ViewOf<SearchFriendByNameSceneView> {
  static constexpr auto File = "social/search_by_name.svg";
  Part<Container> textContainer{this, "textContainer"};
  Part<TmButton> btnSearch{this, "btnSearch"}, closeBtn{this, "closeBtn"};
};

}  // namespace

void SearchFriendByNameScene::initialize() {
  TouchGuard::enableMouseEventWhileActive(this);
  auto view = addChild(make<SearchFriendByNameSceneView>());
  StageTextField::Look look{
      .fontSize = 28, .blankMessage = "ユーザー名を入力", .width = 790, .height = 50};
  auto field = view->textContainer->addChild(make<StageTextField>("", LIMIT, look));
  field->setName("searchText");
  // Connected with add, not addOnce, since the same field may be searched many times; closing
  // needs one touch.
  view->btnSearch->sigTouch.add(this, [this, field] { search(field->text()); });
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}

void SearchFriendByNameScene::search(const QString& name) {
  // validate returns the text of the fault, and an empty string means that the name will do. The
  // fault is shown as it is, and no request goes out.
  if (QString fault = InputTextValidator::validate(name, LIMIT, "名前"); !fault.isEmpty()) {
    TamveloDialog::showAlert("", fault);
    return;
  }
  HandleFutureUtil::syncNormal($userData().findByUserName(name))
      .then(this, [](const UserRow::Users& users) {
        // One hit takes the same way as many: the list opens, and the player picks the row
        // himself.
        if (!users.empty()) return Director::pushScene(make<SearchByNameResultScene>(users));
        TamveloDialog::showAlert("",
                                 "ユーザーが見つかりません。ユーザー名が正しいかご確認ください。");
      });
}
