/*
 * Shows one list at a time under three tabs, each with its own source of users. displayTab picks
 * the source, and every source hands its future to await, which shows rows, a text for an empty
 * list or an error. A counter in request_ lets only the latest request reach the screen, as
 * answers may come after the player has changed tabs.
 */
#include "scenes/social/FriendScene.h"

#include "helper/player/ExplainStatus.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/social/SearchUserScene.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/social/FriendHelper.h"
#include "service/social/UserDataCache.h"
#include "ui/status/FavoComponentCreator.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TabButtonGroup.h"
#include "zel/ui/component/TmButton.h"

struct FriendSceneView : ViewOf<FriendSceneView> {
  static constexpr auto File = "social/friends.svg";
  Part<Node> status{this, "status"};
  Part<Text> tfError{this, "tfError"};
  Part<TabButton> tabAll{this, "tabAll"}, tabNaderareru{this, "tabNaderareru"},
      tabFavo{this, "tabFavo"};
  Part<TmButton> btnSearchFriend{this, "btnSearchFriend"}, btnReload{this, "btnReload"},
      closeBtn{this, "closeBtn"};
};

namespace {

constexpr double FriendListSeconds = 30;

// Adds to the common record what this list shows besides: the level, the first line of the message
// for friends and the favourite mark. The finger appears on the tekipomul's row only while that
// tutorial is needed.
Value friendRow(const Ref<UserData>& user) {
  ValueMap row = UserRow::record(
      user, {.friendMark = UserData::viewer()->isFriend(user->id),
             .finger = user->isTekipomul() && ExplainStatus::needTekipomulTutorial()});
  row["level"] = "レベル " + QString::number(user->level);
  row["message_oneline"] = UserRow::firstLine(user->friendMessage);
  row["favo"] = FavoComponentCreator::create(user);
  return row;
}

}  // namespace

// Constructor and destructor are defined here, where FriendSceneView is complete; the header only
// declares it.
FriendScene::FriendScene() = default;
FriendScene::~FriendScene() = default;

void FriendScene::initialize() {
  ListPage::initialize();
  view_ = addChild(make<FriendSceneView>());
  showStatus({});
  tabs_ = keep(make<TabButtonGroup>());
  tabs_->addTabButton(view_->tabAll);
  tabs_->addTabButton(view_->tabNaderareru);
  tabs_->addTabButton(view_->tabFavo);
  // The first tab is set before displayTab is connected, so this starts no load. The first list is
  // fetched when the scene becomes active.
  tabs_->setActiveTab(view_->tabAll);
  tabs_->sigChange.add(this, &FriendScene::displayTab);

  view_->btnSearchFriend->sigTouch.add(this,
                                       [] { Director::pushScene(classOf<SearchUserScene>()); });
  view_->btnReload->sigTouch.add(this, &FriendScene::reload);
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  sigRow.add(this, [](const Value& row) { UserRow::visit(row); });
  sigSceneActive.addOnce(this, [this] { displayFriend(false); });
}

void FriendScene::displayTab(const QString& tab) {
  if (tab == "tabAll") return displayFriend(false);
  tab == "tabNaderareru" ? displayNaderare() : displayFavo();
}

void FriendScene::reload() {
  if (view_->tabAll->isActive()) displayFriend(true);
  if (view_->tabNaderareru->isActive()) displayNaderare();
}

// recover turns a failed load into a success with the cached list, so await shows rows instead of
// the error. With nothing cached, or on a forced reload, the failure goes through.
void FriendScene::displayFriend(bool reload) {
  auto friends = HandleFutureUtil::syncQuietly(FriendHelper::getFriends(reload), FriendListSeconds);
  // Those of a while ago are better than none, unless he has asked for them anew.
  if (const auto& known = FriendHelper::cachedUserDatas(); known && !reload) {
    friends = friends.recover(this, [known = *known] { return known; });
  }
  await(friends, "ぽむる友がいません", true);
}

// A list once fetched is kept in strokeable_, so coming back to the tab needs no new request. A
// failure leaves it unset, and the next visit asks again.
void FriendScene::displayNaderare() {
  Future<Users> users = strokeable_ ? Futures::success(*strokeable_)
                                    : HandleFutureUtil::syncQuietly(
                                          $userData().getStrokeableFriends(), FriendListSeconds);
  // Stands outside the check in await, so the answer is kept even if the player has moved to
  // another tab meanwhile.
  users.then(this, [this](const Users& found) { strokeable_ = found; });
  await(users, "なでられるぽむる友がいません", true);
}

// Without favourites nothing is loaded; an empty success takes the usual way to the text for an
// empty list.
void FriendScene::displayFavo() {
  const auto& ids = UserData::viewer()->favoUserIds;
  await(ids.empty()
            ? Futures::success(Users())
            : HandleFutureUtil::syncNormal(UserDataCache::loadUsers(ids), FriendListSeconds),
        "お気に入りユーザーはいません", false);
}

void FriendScene::await(const Future<Users>& users, const QString& ifNone, bool offersSearch) {
  showStatus({});
  // Each handler keeps its own copy of the number. If the first tab is request 1 and a change of
  // tab makes request 2, the late answer to 1 finds request_ at 2 and is dropped, be it a list or
  // an error.
  int request = ++request_;
  users.then(
      this,
      [=, this](const Users& found) {
        if (request != request_) return;
        found.empty() ? showStatus(ifNone, offersSearch) : initializeUI(found);
      },
      [=, this] {
        if (request == request_) showStatus("データの取得に失敗しました");
      });
}

void FriendScene::initializeUI(const Users& users) {
  showList(UserRow::LAYOUT, [users] {
    ValueList rows;
    for (const auto& user : users) rows.push_back(friendRow(user));
    return rows;
  });
}

// An empty text hides the status but doesn't bring back the list; that is left to showList. The
// search button follows offersSearch alone, so a call with the default hides it.
void FriendScene::showStatus(const QString& text, bool offersSearch) {
  view_->tfError->setText(text);
  view_->status->setVisible(!text.isEmpty());
  view_->btnSearchFriend->setVisible(offersSearch);
  if (!text.isEmpty()) hideList();
}
