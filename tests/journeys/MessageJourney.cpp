/*
 * Goes through the mailbox from the list of unread letters to receiving, answering, refusing and
 * sending. A test lays out letters as JSON for a player, acts on the screen, and then asks the
 * server through mail, count or field what has really changed. Limits are often set in the
 * client's user data alone, which shows whether the screen refuses by itself; other tests change
 * the server or let calls fail. After a refusal or failure the letter should still be there to try
 * again.
 */
#include "model/Master.h"
#include "model/itemInfo/ItemInfo.h"
#include "model/social/StampInfo.h"
#include "platform/base/App.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/message/FriendRequestMessageScene.h"
#include "scenes/message/MessageScene.h"
#include "scenes/message/PresentMessageScene.h"
#include "scenes/message/WriteMessageScene.h"
#include "scenes/select/CommonShowItemScene.h"
#include "service/social/UserDataCache.h"
#include "support/Detour.h"
#include "support/Habits.h"
#include "util/TransitSceneUtil.h"
#include "zel/time/GameClock.h"

namespace {

const Detour toMailbox("mailbox", [] { Director::pushScene(make<MessageScene>()); });

// Given to picture so that text spilling in list1 is accepted, as rows are cut off where they
// scroll under the bars.
const std::vector<Flaw> RowsUnderBars{{Flaw::SpillingText, "list1"}};

struct MessageJourney : Habits {
  /// With these letters in place of the veteran's own.
  void openMailbox(const QString& letters = {}) {
    // The letters are JSON objects joined by commas, without brackets around them. The common
    // letters are emptied as well, or they would mix with the given ones and upset the counts.
    startAs("veteran",
            {.with = letters.isEmpty() ? "{}"
                                       : "{'common': {'letters': []}, 'mail': [" + letters + "]}"});
    tap("btnMail");
    reach<MessageScene>();
  }
  // Whatever dialog follows is left open, since its text is what the callers check.
  void receiveAll() {
    tap("btnAllReceive");
    tap("btnCheckAll");
    tap("btnOk");
  }
  /// So many letters of a friend, the newest first from "てがみ1" on.
  static QString letters(int count, const QString& more = {}) {
    QStringList all;
    for (int i = count; i > 0; --i) {
      // The numbers run down, so the last letter is number 1 and the newest. more goes inside the
      // object and has to start with its own comma, as in ", 'items': ...".
      all << QString("{'from': 'yui', 'title': 'てがみ%1です'%2}").arg(i).arg(more);
    }
    return all.join(',');
  }
  // The argument is the server's method, such as getMessages or getSentMessages; it is asked for
  // up to 50 letters.
  QJsonArray mail(const QString& list) {
    return player.call("tamvelo/message " + list, "[null, 50]").toArray();
  }
  void pickStamp() {
    tap(nth(0, "stamp"));
    tap("btnSubmit");
  }
  void scrollTo(const Target& target) {
    // Each fling moves the finger up by 420. After forty the loop ends quietly, and the tap that
    // follows has to find out.
    for (int flings = 0; flings < 40 && !canTap(target); ++flings) {
      driver.drag({400, 540}, {400, 120}, 0.2);
      settle();
    }
  }
  Ref<UserData> user(const QString& id) {
    UserDataCache::loadUser(id);
    // Loading only begins with the call before, so the cache is watched until the user is there.
    until([&] { return bool(UserDataCache::getUser(id)); });
    return UserDataCache::getUser(id);
  }
};

TEST_F(MessageJourney, ReadsReceivesAndAnswers) {
  openMailbox();
  see("ホットケーキのプレゼント");
  picture("unread", RowsUnderBars);

  tap("おへや、もようがえしたの？");
  see("btnReply");
  picture("letter");
  tap("btnReply");
  tap("btnEdit");
  see("メッセージが入力されていません。");
  tap("OK");
  write("messageText", "いつでも、どうぞ！");
  picture("reply");
  // An empty answer was refused above; this second try carries the text.
  tap("btnEdit");
  see("メッセージを送信しました");
  tap("btnReturn");
  see("btnAllReceive");
  // A letter that has been answered leaves the unread list.
  EXPECT_FALSE(shows("おへや、もようがえしたの？"));

  int cakes = player.count("ホットケーキ");
  tap("ホットケーキのプレゼント");
  see("NEW");
  see("btnReceive");
  picture("present");
  // The first try fails on the server. The count further down then shows that failing and trying
  // again brings one cake, not two or none.
  standIn.fail(500, "message open3");
  tap("btnReceive");
  tap("OK");
  see("受け取りに失敗しました");
  standIn.behave();
  tap("btnReceive");
  see("アイテムを受け取りました");
  picture("received");
  // While the received item is shown, the ways out of the mailbox are out of reach.
  EXPECT_FALSE(canTap("btnHome") || canTap("btnReturn"));
  EXPECT_EQ(player.count("ホットケーキ"), cakes + 1);
  tap(beside("部屋へ行く", "btnStamp"));
  see(nth(0, "stamp"));
  picture("stamps");
  pickStamp();
  tap("btnClose");
  EXPECT_EQ(mail("getOpenedMessages").at(0)["replies"].toArray().size(), 2);

  // The operators' gifts need no thanks.
  scrollTo("メンテナンスのおわび");
  tap("メンテナンスのおわび");
  see("From:ぽむるてきろ運営チーム");
  see("btnReceive");
  picture("operators");
  EXPECT_FALSE(shows("btnReply") || shows("btnStamp") || shows("btnVisitSender"));
  qint64 kmoney = player.number("freeKmoney");
  tap("btnReceive");
  // Such a gift leads straight back to the list, without the window that a friend's present opens.
  see("btnAllReceive");
  EXPECT_EQ(player.number("freeKmoney"), kmoney + 5);

  tap("ぽむる友申請");
  see("btnAccept");
  picture("request");
  tap("btnAccept");
  see("の部屋に行きますか？");
  tap("いいえ");
  see("btnAllReceive");
  EXPECT_TRUE(player.field("friendIds").toArray().contains("minato"));

  tap("tabSend");
  see("いつでも、どうぞ！");
  picture("sent");
  tap("こんど、海へいこうよ");
  tap("btnReturn");
  see("1通 〜 3通");
  tap("tabKidoku");
  tap("ホットケーキのプレゼント");
  see("btnReturn");
  // A letter among the read ones can be looked at, but offers nothing to receive a second time.
  EXPECT_FALSE(shows("btnReceive"));
  picture("read");
  tap("closeBtn");
  reach<MyRoomScene>();
  EXPECT_EQ(textOf("mailBadge"), "2");

  tap("btnMail");
  tap("きょうも、なでなで");
  drag("btnVisitSender", {50, 25});  // a thumb scrolls in a slant
  tap("btnVisitSender");
  // The tabs are gone because the visit has left the mailbox.
  seeNo("tabUnread");
}

TEST_F(MessageJourney, ALongInboxComesInPagesAndIsReceivedFiftyAtOnce) {
  openMailbox(letters(54, ", 'items': 'おにぎり×1'"));
  int riceBalls = player.count("おにぎり");
  see("てがみ1です");
  scrollTo("もっと読みこむ");
  picture("more", RowsUnderBars);
  standIn.fail(500, "message getMessages");
  tap("もっと読みこむ");
  tap("OK");
  standIn.behave();
  // A failed page must leave the button in place, so that the same tap can be made again.
  tap("もっと読みこむ");
  seeNo("もっと読みこむ");

  tap("btnAllReceive");
  see("0 / 50");
  tap("btnOk");
  see("メッセージが選択されていません。");
  tap("OK");
  tap("btnCheckAll");
  // Choosing all may go beyond the limit, and the check comes only with btnOk. Taking away three
  // of 54 leaves 51, still one too many; the fourth makes it 50.
  see("54 / 50");
  EXPECT_FALSE(canTap("tabSend") || canTap("closeBtn"));
  scrollTo("てがみ54です");
  for (int number : {54, 53, 52}) tap(QString("てがみ%1です").arg(number));
  picture("choice", RowsUnderBars);
  tap("btnOk");
  see("50通までです。");
  tap("OK");
  EXPECT_EQ(player.count("おにぎり"), riceBalls);
  tap("てがみ51です");
  tap("btnOk");
  see("メッセージを既読にし、アイテムを受け取りました");
  seeNo("btnCancel");
  // Fifty letters with one rice ball each; the other four stay for the second round.
  EXPECT_EQ(player.count("おにぎり"), riceBalls + 50);
  tap("btnAllReceive");
  tap("btnCheckAll");
  see("4 / 50");
  tap("btnOk");
  see("text_no_message");
  picture("empty");

  tap("tabKidoku");
  see("1通 〜 20通");
  tap("btnNext");
  see("21通 〜 40通");
  tap("btnNext");
  // Read letters come twenty to a page, so 54 fill two pages and put 14 on the third, where there
  // is no next one.
  see("41通 〜 54通");
  EXPECT_FALSE(canTap("btnNext"));
}

TEST_F(MessageJourney, AfterExactlyAFullPageTheInboxIsEmpty) {
  // A full page can't tell whether more letters follow, so the button for more stays, and only the
  // next request finds that nothing is left.
  openMailbox(letters(50));
  receiveAll();
  tap("もっと読みこむ");
  see("メッセージはありません");
  EXPECT_FALSE(shows("btnAllReceive"));
}

TEST_F(MessageJourney, WhatComesMeanwhileIsThereTheNextTime) {
  openMailbox(letters(54, ", 'items': 'おにぎり×1'"));
  tap("btnAllReceive");
  tap("btnCheckAll");
  tap("btnOk");
  see("もっと読みこむ");
  tap("tabKidoku");
  tap("tabUnread");
  see("もっと読みこむ");
  tap("closeBtn");
  reach<MyRoomScene>();
  // Of 54 letters 50 were received, and the room's badge takes a moment to catch up.
  until([&] { return shows("mailBadge") && textOf("mailBadge") == "4"; });
  tap("btnMail");
  see("てがみ54です");
  tap("closeBtn");
  reach<MyRoomScene>();
  settle();

  meet("veteran").call("tamvelo/message sendMessage", "['" + player.id() + "', 'やあ', -1, false]");
  // The letter was sent while the mailbox was closed. A little over a minute later it must be
  // there on opening, without a tap on reload.
  pass(61s);
  tapAt(Floor);  // the buttons have faded
  tap("btnMail");
  see("やあ");
}

TEST_F(MessageJourney, TheStampTabLosesOnlyWhatWasLookedAt) {
  openMailbox(R"(
    {'from': 'tekipomul', 'title': 'おすそわけてき', 'items': 'ドーナツ×1'},
    {'to': 'sora', 'title': 'うみへいこう', 'message': 'うみへいこう', 'stamps': [1]},
    {'from': 'koharu', 'title': 'ふたつのスタンプ', 'items': 'いと×2 おにぎり×1 さとう×1', 'stamps': [1, 2]},
    {'from': 'yui', 'title': 'みっつのスタンプがついた、とてもながいだいめいのおくりもの', 'message': 'どうぞ',
     'items': 'おにぎり×3 いと×1', 'stamps': [1, 2, 3]})");
  // Three letters came in, and the one to sora is his own, so it isn't unread. The badge counts
  // stamped letters, his own among them: also three.
  see("未読 3");
  EXPECT_EQ(textOf("stampBadge"), "3");
  picture("unread", RowsUnderBars);
  standIn.fail(500, "message getStampMessages");
  tap("tabStamp");
  see("うみへいこう");
  picture("stamps");
  tap("btnReload");
  tap("tabSend");
  skip(1min);
  tap("tabStamp");
  // The failed reload shows when he comes back to the tab, and not as an old list that looks up to
  // date.
  see("textNotLoaded");
  standIn.behave();
  tap("btnReload");

  tap("みっつのスタンプがついた、とてもなが…");
  see("btnReceive");
  picture("three");
  EXPECT_TRUE(canTap("btnVisitSender")) << "the new letter isn't shown from its beginning";
  tap("btnReceive");
  see("アイテムを受け取りました");
  picture("two items");
  tap("btnClose");
  see("btnAllReadStamp");
  EXPECT_TRUE(shows("ふたつのスタンプ") && shows("うみへいこう"));
  // Opening one stamped letter takes one from the three.
  EXPECT_EQ(textOf("stampBadge"), "2");

  tap("btnAllReadStamp");
  see("(アイテムの受け取りは行いません)");
  tap("はい");
  see("text_no_message");
  EXPECT_FALSE(shows("stampBadge"));
  tap("tabUnread");
  // Marking the stamps as read receives nothing, so this letter still waits among the unread with
  // its items.
  see("ふたつのスタンプ");
  EXPECT_FALSE(shows("みっつの"));
  tap("ふたつのスタンプ");
  tap("btnReceive");
  // The letter holds three kinds of item, and the last is only counted as one more.
  see("ほか1つ");
  picture("three items");
  tap("btnClose");

  // He takes no mail, and so no stamp of thanks either.
  tap("おすそわけてき");
  tap("btnReceive");
  see("アイテムを受け取りました");
  settle();
  EXPECT_TRUE(canTap("btnVisit"));
  EXPECT_FALSE(canTap(beside("部屋へ行く", "btnStamp")));
}

TEST_F(MessageJourney, LimitsStopAReceiptAndRequestsCanBeTurnedDown) {
  // A second player with room for a single friend, to be filled up later.
  Player crowded = meet("novice", "{'maxFriendNum': 1, 'friendIds': []}");
  openMailbox(R"({'title': 'なでられたおれい', 'items': '友情ポイント×10'},
    {'from': 'minato', 'type': 'FRIEND_REQUEST', 'title': 'みなとのおねがい'})");
  int most = UserData::viewer()->maxFriendPoint();
  // Only the client's number is raised, so the refusal is the screen's own.
  UserData::viewer()->friendPoint = most;
  tap("なでられたおれい");
  tap("btnReceive");
  see(QString("友情ポイントが上限の%1に達しているため").arg(most));
  tap("OK");
  UserData::viewer()->friendPoint = most - 4;
  tap("btnReceive");
  // There is room for 4 of the 10 points, so 6 would be lost.
  see("6ポイントが無効になりますが");
  tap("キャンセル");
  tap("btnReturn");
  // Neither the refusal nor the cancelled question has used up a letter.
  EXPECT_EQ(mail("getMessages").size(), 2);

  tap("みなとのおねがい");
  tap("btnReject");
  see("ぽむる友申請を拒否しました");
  EXPECT_FALSE(player.field("friendIds").toArray().contains("minato"));

  crowded.call("tamvelo/message sendFriendRequest2",
               "['" + player.id() + "', null, false, false, -1]");
  // The sender becomes full only after asking, so the request arrives and fails when it is
  // accepted.
  crowded.change("{'friendIds': ['yui']}");
  seeNo("ぽむる友申請");
  tap("btnReload");
  tap("ぽむる友申請");
  tap("btnAccept");
  see("相手のぽむる友がいっぱいです");
  tap("OK");
  see("btnAllReceive");
  // The request that could not be accepted is gone as well, and only the points are left.
  EXPECT_EQ(mail("getMessages").size(), 1);

  // A certificate that he earns meanwhile sends its items here.
  int donuts = player.count("ドーナツ");
  player.change("{'own': {'counter': {'stroked': 1000, 'bathSelf': 1000}}}");
  UserData::viewer()->friendPoint = most - 4;  // the refusal has brought the real one
  tap("なでられたおれい");
  tap("btnReceive");
  tap(beside("キャンセル", "受け取る"));
  see("text_no_message");
  tap("btnReload");
  tap("賞状のごほうび");
  tap("btnReceive");
  see("btnReload");
  EXPECT_GT(player.count("ドーナツ"), donuts);
}

TEST_F(MessageJourney, ARequestThatWasAcceptedElsewhereIsNotTurnedDown) {
  openMailbox("{'from': 'minato', 'type': 'FRIEND_REQUEST', 'title': 'みなとのおねがい'}");
  tap("みなとのおねがい");
  const QString key = mail("getMessages").at(0)["keyString"].toString();
  // Accepts the request past the client, whose open letter still offers both answers.
  player.call("tamvelo/message acceptFriendRequest", "['" + key + "']");
  tap("btnReject");
  see("もう、ぽむる友になっています。");
  tap("OK");
  see("text_no_message");
  // The client has learnt of the new friend, too, not only the server.
  EXPECT_TRUE(UserData::viewer()->isFriend("minato"));
}

TEST_F(MessageJourney, WhatIsFullIsToldBeforeAnyCall) {
  openMailbox(
      R"({'title': 'マイルのたより', 'items': 'マイル×10'}, {'title': 'いとのたより', 'items': 'いと×1'},
    {'from': 'yui', 'title': 'とおのスタンプ', 'stamps': [1, 2, 3, 1, 2, 3, 1, 2, 3, 1]},
    {'from': 'minato', 'type': 'FRIEND_REQUEST', 'title': 'みなとのおねがい'})");
  UserData& own = *UserData::viewer();
  // There is room for 3 of the 10 miles, so 7 would be lost.
  own.mile = own.maxMile() - 3;
  own.maxMaterialNum = 0;
  own.maxFriendNum = int(own.friendIds.size());
  const std::array<const char*, 4> cases[] = {
      {"マイルのたより", "btnReceive", "7マイルが無効になりますが", "キャンセル"},
      {"いとのたより", "btnReceive", "これ以上、素材を所持できません。", "OK"},
      {"みなとのおねがい", "btnAccept", "ぽむる友数がいっぱいです", "OK"},
      {"とおのスタンプ", "btnStamp", "もうスタンプは送れません", nullptr}};
  // Each limit is told in its own words, and the letter is left unreceived. The last case has no
  // dialog to answer, hence the null.
  for (auto [letter, button, told, answer] : cases) {
    tap(letter);
    tap(button);
    see(told);
    if (answer) tap(answer);
    tap("btnReturn");
    see("btnAllReceive");
  }
  // The letters with a present or a request stay. The stamped one holds neither, and opening it
  // was enough to take it away.
  EXPECT_EQ(mail("getMessages").size(), 3);

  tap("いとのたより");
  skip(31 * 24h);
  tap("btnReceive");
  see("受け取り期限がすぎています。");
}

TEST_F(MessageJourney, OfSeveralLettersEachThatStaysShutIsExplained) {
  // Each letter is made to meet its own reason: points near the limit, a full stack of rice balls,
  // a request, and a present from the operators that expires. The thread from yui is the one that
  // can be received.
  startAs("veteran", {.with = R"({'friendPoint': 1149, 'items': 'おにぎり×99',
    'common': {'letters': []}, 'mail': [
    {'from': 'yui', 'title': 'ポイント', 'items': '友情ポイント×10'},
    {'from': 'yui', 'title': 'おにぎり', 'items': 'ドーナツ×1 おにぎり×1'},
    {'from': 'yui', 'title': 'おねがい', 'type': 'FRIEND_REQUEST'},
    {'from': 'yui', 'title': 'いと', 'items': 'いと×1'},
    {'title': 'きげんつき', 'items': 'いと×1'}]})"});
  tap("btnMail");
  see("いと");
  skip(31 * 24h);
  receiveAll();
  see("受け取れないメッセージがありました。");
  picture("reasons", RowsUnderBars);
  for (auto reason : {"友情ポイントが上限の", "これ以上、おにぎりを所持できません。",
                      "運営からのお知らせとぽむる友申請は、", "受け取り期限がすぎています。"}) {
    EXPECT_TRUE(shows(reason)) << reason;
  }
  tap("OK");
  // The thread went through the first time, so now nothing can be received, and the message says
  // so instead of speaking of some letters.
  receiveAll();
  see("メッセージを受け取ることができませんでした。");
}

TEST_F(MessageJourney, OfAFullBagHeHearsOnce) {
  openMailbox(R"({'from': 'yui', 'title': 'いと', 'items': 'いと×1'},
    {'from': 'yui', 'title': 'ドーナツ', 'items': 'ドーナツ×1'})");
  // Server and client both get the limit, since here the letters are really sent for receipt. The
  // doughnut isn't a material and goes through, which leaves the thread alone for the second try.
  player.change("{'maxMaterialNum': 0}");
  UserData::viewer()->maxMaterialNum = 0;
  receiveAll();
  see("そざい所持上限に達して受け取れないアイテムがありました。");
  tap("OK");
  receiveAll();
  see("そざい所持数 もしくは マイルが上限に達しています。");
}

TEST_F(MessageJourney, ANoviceCollectsHisLoginPresent) {
  startAs(
      "novice",
      {.with = "{'mail': [{'from': 'yui', 'title': 'はじめまして', 'items': 'ホットケーキ×1'}]}",
       .loginCard = true});
  tap("btnMail");
  qint64 collected = player.number("collectedItems");
  tap("はじめまして");
  tap("btnReceive");
  see("はじめてのアイテム!");
  glimpse("meter");
  tap("btnClose");
  // The item is new to him, so the collection grows by one.
  EXPECT_EQ(player.number("collectedItems"), collected + 1);

  // The login present must have arrived, or receiving everything below would prove nothing.
  ASSERT_FALSE(mail("getMessages").isEmpty());
  tap("btnAllReceive");
  picture("gifts");
  tap("btnCheckAll");
  tap("btnOk");
  see("text_no_message");
  EXPECT_TRUE(mail("getMessages").isEmpty());
}

TEST_F(MessageJourney, EachNewShopLevelIsCelebratedAndTheListComesBack) {
  startAs("novice", {.with = R"({'mail': [
    {'from': 'yui', 'title': 'ひとつめ', 'items': 'ホットケーキ×1'},
    {'from': 'yui', 'title': 'ふたつめ', 'items': 'カレーライス×1'},
    {'from': 'minato', 'title': 'おねがい', 'type': 'FRIEND_REQUEST'},
    {'from': 'yui', 'title': 'みっつめ'}]})"});
  player.change("{'collectedItems': 17}");  // at the start that would have raised the level
  auto lookAtNewItems = [this] {
    tap("btnShowItems");
    reach<CommonShowItemScene>();
    tap("closeBtn");
    reach<MessageScene>();
  };
  auto closeCelebration = [this] { tap(beside("btnShowItems", "closeBtn")); };
  tap("btnMail");
  tap("btnAllReceive");
  tap("ひとつめ");
  tap("おねがい");
  tap("btnOk");
  see("1通ずつひらいてください。");
  pass(3s);
  // The level has already risen, but its celebration waits until the dialog is closed.
  EXPECT_FALSE(shows("ショップレベル"));
  tap("OK");
  see("ランク2のアイテム");
  see("btnShowItems");
  picture("level");
  lookAtNewItems();
  closeCelebration();
  // Two levels were gained at once, and each has its own celebration, one after the other.
  see("ランク3のアイテム");
  closeCelebration();

  // One new kind of item brings this to 30 and to the next level. The celebration comes first, and
  // the window of the received item is there again behind it.
  player.change("{'collectedItems': 29}");
  tap("ふたつめ");
  tap("btnReceive");
  lookAtNewItems();
  closeCelebration();
  see("アイテムを受け取りました");
  tap("btnMessage");
  write("messageText", "ありがとう");
  tap("btnEdit");
  tap("同意する");
  see("メッセージを送信しました");
  tap("btnClose");
  see("みっつめ");
  EXPECT_FALSE(shows("ひとつめ") || shows("ふたつめ"));
  tap("tabSend");
  see("ありがとう");
  EXPECT_TRUE(canTap("btnHome"));
}

TEST_F(MessageJourney, WritesARequestALetterAndTheWordsOfAPresent) {
  startAs("novice");
  // An optional, so that no answer yet can be told from an answer of false.
  std::optional<bool> sent;
  TransitSceneUtil::transitFriendRequestMessageScene(user("minato"), false)
      .then(app(), [&](bool answer) { sent = answer; });
  reach<FriendRequestMessageScene>();
  write("messageText", "なかよくしてください");
  picture("request");
  tap("btnSendWithStamp");
  tap("同意する");
  tap("closeBtn");  // no stamp, no letter
  tap("btnSendWithStamp");
  tap("同意する");
  pickStamp();
  reach<MyRoomScene>();
  EXPECT_EQ(sent, true);
  EXPECT_EQ(mail("getSentMessages").at(0)["message"], "なかよくしてください");
  EXPECT_EQ(mail("getSentMessages").at(0)["replies"].toArray().size(), 1);

  // One character more than the 400 allowed. The text stays editable after the refusal, and again
  // after the failed call.
  push(make<WriteMessageScene>(), ValueMap{{"to", user("yui")}, {"body", QString(401, u'あ')}});
  tap("btnEdit");
  see("メッセージは400文字以内で入力してください。");
  tap("OK");
  write("messageText", "こんにちは");
  standIn.fail(500, "message sendMessage");
  tap("btnEdit");
  tap("OK");
  standIn.behave();
  tap("btnEdit");
  reach<MyRoomScene>();
  EXPECT_EQ(mail("getSentMessages").at(0)["message"], "こんにちは");

  ValueList handed;
  auto item = Master::getItemInfoById(player.itemId("おにぎり"));
  auto give = [&] {
    // The scene sends nothing itself here: it hands its values to the callback, which keeps them
    // for the comparison.
    Director::pushScene(make<PresentMessageScene>(1), ValueMap{{"item", item}},
                        {app(), [&](const ValueList& values) { handed = values; }});
    reach<PresentMessageScene>();
  };
  give();
  see("プレゼントするアイテム：おにぎり");
  picture("present");
  tap("btnSend");
  reach<MyRoomScene>();
  // In order: the item, the text, the stamp and a flag. Left untouched, the text is the one the
  // scene proposes, and without a stamp its place is null.
  EXPECT_EQ(handed,
            (ValueList{item, "プレゼントを送ります。よかったら使って下さい！", nullptr, false}));
  // With writing forbidden until tomorrow, the text comes back as null and only the stamp goes
  // with the present.
  UserData::viewer()->textInputRestriction = GameClock::now().addDays(1);
  give();
  tap("btnSendWithStamp");
  pickStamp();
  reach<MyRoomScene>();
  EXPECT_EQ(handed, (ValueList{item, nullptr, Master::getStampInfoById(1), false}));
}

}  // namespace
