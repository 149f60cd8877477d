/*
 * Fetches the players near the player's level when the scene first becomes active, and lists them
 * with a favourite component in each row. search either reveals the "no message" node or gives the
 * list a function that builds its rows. A touched row goes through sigRow to UserRow::visit, and a
 * failed request closes the scene with an error.
 */
#include "scenes/social/SearchFriendByLevelScene.h"

#include "platform/art/View.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/list/UserRow.h"
#include "ui/status/FavoComponentCreator.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct SearchFriendByLevelSceneView : ViewOf<SearchFriendByLevelSceneView> {
  static constexpr auto File = "social/search_by_level.svg";
  Part<Node> text_no_message{this, "text_no_message"};
  Part<TmButton> closeBtn{this, "closeBtn"};
};

// Takes the common record of each user and adds the "favo" entry to it, in the order of the users.
ValueList rowsWithHearts(const UserRow::Users& users) {
  ValueList rows;
  for (const auto& user : users) {
    ValueMap row = UserRow::record(user);
    row["favo"] = FavoComponentCreator::create(user);
    rows.push_back(row);
  }
  return rows;
}

}  // namespace

void SearchFriendByLevelScene::initialize() {
  ListPage::initialize();
  auto view = addChild(make<SearchFriendByLevelSceneView>());
  // Hidden until the answer is known, so that it doesn't claim an empty result while the request
  // runs.
  view->text_no_message->setVisible(false);
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  sigRow.add(this, [](const Value& row) { UserRow::visit(row); });
  // Once, so that coming back from a visited room doesn't start the search again.
  sigSceneActive.addOnce(this, [this, view] { search(view->text_no_message); });
}

void SearchFriendByLevelScene::search(const Ref<Node>& ifNone) {
  HandleFutureUtil::syncQuietly($userData().getNearLevelUsers())
      .then(
          this,
          [this, ifNone](const UserRow::Users& users) {
            if (users.empty()) return ifNone->setVisible(true);
            // The function holds its own copy of the users, because the reference ends with this
            // callback.
            showList(UserRow::LAYOUT, [users] { return rowsWithHearts(users); });
          },
          [this](const Error& error) { closeWithError("ユーザー検索に失敗しました。", error); });
}
