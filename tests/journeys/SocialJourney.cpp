/*
 * Plays through the friend pages: the lists, the searches, a user's page with favourites and
 * blocking, and the profile messages. Most tests enter by openFriends() and then tap as a player
 * would, while standIn makes chosen server calls fail, hang or answer with made-up data. What the
 * screen says is compared with player, which reads and changes the data on the server's side. A
 * fault set on standIn lasts until behave(), so its place between the taps matters.
 */
#include "async/Futures.h"
#include "helper/player/OwnerDataLocator.h"
#include "platform/device/Device.h"
#include "platform/net/HttpRequest.h"
#include "platform/stage/Stage.h"
#include "quorbi/Quorbi.h"
#include "scenes/social/FriendTopScene.h"
#include "scenes/social/SearchFriendBySnsScene.h"
#include "scenes/social/SearchUserScene.h"
#include "scenes/social/SelectDengonnTypeScene.h"
#include "scenes/social/UserInfoScene.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/social/UserDataCache.h"
#include "support/Detour.h"
#include "support/Habits.h"

namespace {

// These are built once at program start, each from a name and a function that opens a screen
// without the usual taps.
const Detour toFriendPages("friends", [] { Director::replaceScene(make<FriendTopScene>()); });
const Detour toMixiFriends("friends on mixi", [] {
  // The search page is pushed only after the link to mixi has completed.
  Detour::openAfter(Quorbi::current()->connectMixi(),
                    [] { Director::pushScene(classOf<SearchFriendBySnsScene>()); });
});
const Detour toUserInfo("user information", [] {
  // Nothing is pushed if yui isn't in the cache, as the page is made from a loaded user.
  if (auto user = UserDataCache::getUser("yui")) Director::pushScene(make<UserInfoScene>(user));
});

// Given to picture() for the two pictures of user lists, by friends and by level, to name the flaw
// expected in list1.
const std::vector<Flaw> UsersUnderBars{{Flaw::SpillingText, "list1"}};

struct SocialJourney : Habits {
  void openFriends(const QString& with = "{}") {
    startAs("veteran", {.with = with});
    tap("btnFriend");
    reach<FriendTopScene>();
  }
  void read(const QString& alert) {
    see(alert);
    tap("OK");
  }
  void openInfo(const QString& id) {
    UserDataCache::loadUser(id);
    // loadUser() returns before the data is there, and the page needs a user to be made from, so
    // this waits for the cache to hold one.
    until([&] { return bool(UserDataCache::getUser(id)); });
    push<UserInfoScene>(UserDataCache::getUser(id));
  }
  void reachRoomOf(const QString& id) {
    // The locator may be empty or still name an earlier owner, so both the pointer and the id are
    // checked.
    until([&] { return OwnerDataLocator::get() && OwnerDataLocator::get()->id == id; });
  }
  // Asks the server's data, so a button that merely changed its look doesn't pass.
  bool lists(const QString& field, const QString& id) {
    return player.field(field).toArray().contains(id);
  }
};

TEST_F(SocialJourney, ListsFriendsInThreeTabs) {
  openFriends("{'strokePowerEx': 3}");
  EXPECT_EQ(textOf("ctfPomulFriend"), QString("6 / %1人").arg(player.number("maxFriendNum")));
  see("＋3");
  picture("top");
  player.change("{'strokePower': 10}");
  UserDataCache::loadUser("sora");
  until([] { return bool(UserDataCache::getUser("sora")); });
  // Read before the stroke, because the field is expected to move: power falls from 10 to 9, and
  // with one digit fewer it stands 22 further right.
  double x = see("ctfNadepower")->x();
  $userData().stroke(UserDataCache::getUser("sora"));
  see("9 / 30");
  EXPECT_EQ(see("ctfNadepower")->x(), x + 22);
  tap("btnPomulFriend");
  see("ひなた");
  picture("friends", UsersUnderBars);

  standIn.hang("userData getStrokeableFriends");
  tap("tabNaderareru");
  // Goes past the time after which the hanging call is given up. The list of the tab shown before
  // must not remain under the error.
  skip(31s);
  see("データの取得に失敗しました");
  EXPECT_FALSE(shows("ひなた"));
  picture("failed");
  standIn.behave();
  tap("btnReload");
  see("ひなた");
  // Counted after a successful load. A second reload straight after it must send no call, and
  // settle() leaves time for one to show up if it were sent.
  int calls = standIn.seen("tamvelo/userData getStrokeableFriends");
  tap("btnReload");
  settle();
  EXPECT_EQ(standIn.seen("tamvelo/userData getStrokeableFriends"), calls);

  // With the call failing, opening the tab still shows the friends already known, whereas an
  // explicit reload has to report the failure.
  skip(61s);
  standIn.fail(500, "userData getFriends");
  tap("tabAll");
  settle();
  EXPECT_TRUE(shows("ひなた"));
  tap("btnReload");
  see("データの取得に失敗しました");

  tap("tabFavo");
  seeNo("ひなた");
  tap("レベル 30");
  reachRoomOf("yui");
}

TEST_F(SocialJourney, SearchesByNameLevelMixiAndId) {
  openFriends("{'friendIds': [], 'favoUserIds': []}");
  tap("btnPomulFriend");
  see("ぽむる友がいません");
  picture("no friends");
  tap("btnSearchFriend");
  picture("search");

  tap("btnName");
  tap("btnSearch");
  read("名前が入力されていません。");
  write("searchText", "みなと");
  picture("by name");
  tap("btnSearch");
  see("なぞは、だいたいとけた。");
  // The first tap closes the result and uncovers the search form; the second leaves the form.
  tap("closeBtn");
  see("btnSearch");
  tap("closeBtn");

  standIn.fail(500, "userData getNearLevelUsers");
  tap("btnLevel");
  read("ユーザー検索に失敗しました。");
  reach<SearchUserScene>();
  standIn.behave();
  tap("btnLevel");
  see("レベル:42  ぽむる友数:");
  picture("by level", UsersUnderBars);
  tap("closeBtn");

  tap("btnSns");
  read("この機能はmixi連携専用です。");
  // Plays the part of the browser. The game goes behind, the login form is posted to the address
  // it opened, and only after the reply does the game come back to front, so the account is linked
  // by the time it looks.
  auto linked = Quorbi::current()->connectMixi();
  until([] { return Device::lastAddress().contains("/auth/mixi"); });
  Stage::get().setInFront(false);
  auto reply = Futures::urlRequest2(HttpRequest::form(Device::lastAddress(), {{"id", "pomu"}}));
  until([&] { return reply.core()->isCompleted(); });
  Stage::get().setInFront(true);
  until([&] { return linked.core()->isCompleted(); });
  tap("btnSns");
  see("はるるん (はると)");
  tap("tabMixi");
  see("ちよばあ (ちよ)");
  EXPECT_EQ(textOf("tfPage"), "1 / 1");
  picture("on mixi");
  tap("closeBtn");
  // The same user 26 times, wrapped as the answer to a call. Ending at 2 / 2 means that a page
  // holds between 13 and 25.
  QString many = QStringList(26, R"({"id": "a", "socialNames": {"mixi": "あお"}})").join(',');
  standIn.trouble({{"body", R"({"jsonrpc": "2.0", "id": 1, "result": [)" + many + "]}"}},
                  "getSocialFriendUsers");
  tap("btnSns");
  tap("btnNext");
  see("2 / 2");
  tap("closeBtn");
  standIn.behave();

  tap("btnId");
  see("あなたのユーザーID: " + player.id());
  picture("by id");
  write("searchText", player.id());
  tap("btnSearch");
  read("入力されたIDは、あなたのユーザーIDです。");
  write("searchText", "987654");
  tap("btnSearch");
  read("ユーザーが見つかりません。");
  Player other = meet("novice");
  write("searchText", other.id());
  tap("btnSearch");
  read("ユーザーが見つかりました。");
  reachRoomOf(other.id());
}

TEST_F(SocialJourney, FavoursDropsAndBlocksAFriend) {
  openFriends();
  openInfo("sora");
  picture("user");
  tap("btnTransitQuorbiProfile");
  EXPECT_TRUE(Device::lastAddress().endsWith("#/profile/sora"));
  standIn.fail(500, "userData addFavoUser");
  tap("btnAddFavo");
  tap("OK");
  standIn.behave();
  tap("btnAddFavo");
  see("btnRemoveFavo");
  EXPECT_TRUE(lists("favoUserIds", "sora"));

  tap("btnAccessBlock");
  // A friend has to be removed before he can be blocked. The count of 0 shows that the game
  // refuses by itself, without asking the server.
  read("アクセスブロックする前に");
  EXPECT_EQ(standIn.seen("tamvelo/userData addBlacklist"), 0);
  standIn.fail(500, "userData removeFriend");
  tap("btnRemoveFriend");
  tap("はい");
  see("ぽむる友の削除に失敗しました");
  tap("OK");
  standIn.behave();
  tap("btnRemoveFriend");
  tap("はい");
  see("ぽむる友から削除しました");
  EXPECT_FALSE(canTap("btnRemoveFriend"));
  tap("btnAccessBlock");
  see("btnRemoveBlock");
  EXPECT_TRUE(lists("blacklistIds", "sora"));
  tap("closeBtn");
  reach<FriendTopScene>();
  // The veteran starts with 6 friends, and sora has just been removed.
  EXPECT_TRUE(textOf("ctfPomulFriend").startsWith("5 / "));

  tap("btnSearchUser");
  tap("btnAcessBlock");
  see("レベル:10  ユーザーID:sora");
  see("1 / 25");
  pass(2s);
  picture("blocked");
  openInfo("sora");
  tap("btnRemoveBlock");
  see("btnAccessBlock");
  EXPECT_FALSE(lists("blacklistIds", "sora"));

  // This user is a special case: his page has no profile to go to, and he is refused as a
  // favourite.
  openInfo("kuragepomul");
  see("GreatCeleb");
  EXPECT_FALSE(canTap("btnTransitQuorbiProfile"));
  tap("btnAddFavo");
  read("クラゲぽむるはお気に入りに追加できません。");
}

TEST_F(SocialJourney, WritesProfileMessages) {
  openFriends("{'message': null, 'friendMessage': null}");
  tap("btnDengonn");
  picture("which message");
  tap("btnAll");
  tap("btnEdit");
  read("メッセージが入力されていません。");
  write("messageText", "あほです");
  picture("message");
  tap("btnEdit");
  see("あほはNGワードです。");
  // A refused word must neither count as done nor cost the player his text, which is why the text
  // is looked for again.
  EXPECT_FALSE(shows("完了"));
  see("あほです");
  write("messageText", "ようこそ");
  // With this box ticked one text goes to both messages, so friendMessage changes too though the
  // page for all was used.
  tap("checkBoth");
  tap("btnEdit");
  read("伝言メッセージを入力しました。");
  EXPECT_EQ(player.text("friendMessage"), "ようこそ");

  tap("ぽむる友だけに見えます");
  write("messageText", "いつもありがとう");
  tap("btnEdit");
  read("伝言メッセージを入力しました。");
  reach<SelectDengonnTypeScene>();
  // Writing for friends alone must leave the message for all as it was.
  EXPECT_EQ(player.text("message"), "ようこそ");
  EXPECT_EQ(player.text("friendMessage"), "いつもありがとう");
  EXPECT_FALSE(Director::disableGlobalTab());
}

}  // namespace
