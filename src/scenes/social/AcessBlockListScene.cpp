/*
 * Lists the blocked users as rows that can be tapped to visit them. initialize draws the frame and
 * the count at once from the viewer's blacklistIds, while showUsers loads the users themselves
 * when the scene first becomes active. The load ends in rows, in the text for an empty list, or in
 * closeWithError.
 */
#include "scenes/social/AcessBlockListScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "service/social/UserDataCache.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/list/UserRow.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct AcessBlockListSceneView : ViewOf<AcessBlockListSceneView> {
  static constexpr auto File = "social/block_list.svg";
  Part<Node> text_no_message{this, "text_no_message"};
  Part<Text> tfCount{this, "tfCount"};
  Part<TmButton> btnHint{this, "btnHint"}, closeBtn{this, "closeBtn"};
};

void explainBlocks() {
  TamveloDialog::showAlert(
      "",
      UserData::viewer()->blacklistIds.empty()
          ? "あなたは誰もアクセスブロックしていない状態です。他ユーザーをアクセスブロックとこの画面に、ブロックしたユーザー一覧が表示されます。"
          : "アクセスブロックを解除したい場合、そのユーザーの部屋に行き、「ユーザー情報」→「アクセスブロック解除」を実行してください。");
}

// Starts from the common record and replaces its level text, so the id stands beside it: level 12
// and id 345 give "レベル:12  ユーザーID:345".
ValueList blockedRows(const UserRow::Users& users) {
  ValueList rows;
  for (const auto& user : users) {
    ValueMap row = UserRow::record(user);
    row["level"] = "レベル:" + QString::number(user->level) + "  ユーザーID:" + user->id;
    rows.push_back(row);
  }
  return rows;
}

}  // namespace

void AcessBlockListScene::initialize() {
  ListPage::initialize();
  auto view = addChild(make<AcessBlockListSceneView>());
  view->text_no_message->setVisible(false);
  // Counts the ids and not the loaded users, so it is right before the load ends: three ids give
  // "3 / 25".
  view->tfCount->setText(
      QString("%1 / %2").arg(UserData::viewer()->blacklistIds.size()).arg(LIMIT));
  view->btnHint->sigTouch.add(this, [] { explainBlocks(); });
  // Taken once, so a second tap can't pop the scene beneath as well.
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  sigRow.add(this, [](const Value& row) { UserRow::visit(row); });
  sigSceneActive.addOnce(this, [this, view] { showUsers(view->text_no_message); });
}

void AcessBlockListScene::showUsers(const Ref<Node>& ifNone) {
  HandleFutureUtil::syncQuietly(
      UserDataCache::loadUsers(UserData::viewer()->blacklistIds, /*light=*/true), 30)
      .then(
          this,
          [this, ifNone](const UserRow::Users& users) {
            if (users.empty()) return ifNone->setVisible(true);
            // The users are copied into the builder, which can therefore still make rows after
            // this handler has returned.
            showList(UserRow::LAYOUT, [users] { return blockedRows(users); });
          },
          [this](const Error& error) {
            closeWithError("アクセスブロックユーザーの取得に失敗しました。", error);
          });
}
