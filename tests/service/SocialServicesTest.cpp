/*
 * Plays the social side of the game: friends, letters, presents, stamps, photos, histories and
 * recruiting. One player acts through the game's own services, while those brought by meet() call
 * the server directly, so a test sees both ends of an exchange. Many of the helpers are shared
 * instances that keep what they have fetched. The tests therefore move the clock with
 * driver.skip() and count calls with asked(), to learn when the kept list serves and when the
 * server is asked again. Where the server is used, playAs() comes first, as it brings the player
 * whose lists are filled.
 */
#include <QtEndian>

#include "helper/player/NadeMawariHelper.h"
#include "model/contest/RoomPhoto.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/guest/PartyManager.h"
#include "platform/display/Pixels.h"
#include "quorbi/model/Errors.h"
#include "scenes/history/HistoryTexts.h"
#include "service/HistoryService.h"
#include "service/PartyService.h"
#include "service/RecruitService.h"
#include "service/RoomContestService.h"
#include "service/Valentine2018Service.h"
#include "service/VisitorHistoryService.h"
#include "service/analytics/Analytics.h"
#include "service/analytics/AnalyticsSink.h"
#include "service/deco/DecoService.h"
#include "service/social/FriendHelper.h"
#include "service/social/MessageChecker.h"
#include "service/social/NoFriendMemberHelper.h"
#include "service/social/UnopendMessageHelper.h"
#include "service/social/UnreadStampMessagesHolder.h"
#include "service/social/UserDataCache.h"
#include "support/ServedTest.h"

namespace {

struct SocialServicesTest : ServedTest {
  // A shared instance that outlives a change of player, so it has to forget the former one's
  // messages.
  UnopendMessageHelper& inbox = UnopendMessageHelper::instance();

  // Tells how often the test server has seen the call. standIn.behave() begins the count anew.
  int asked(const QString& call) { return standIn.seen("tamvelo/" + call); }
  static QStringList idsOf(const std::vector<Ref<UserData>>& users) {
    QStringList ids;
    for (const auto& user : users) ids << user->id;
    return ids;
  }
};

// Follows one friendship from the request to the mutual ban. Bob answers as the other side, and
// Eve tries with the same keys what isn't hers to do.
TEST_F(SocialServicesTest, TwoPlayersBecomeFriendsAndAThirdStaysOutside) {
  playAs("veteran", "{'userName': 'あん'}");
  Player bob = meet("novice", "{'userName': 'ぼぶ', 'level': 12}"), eve = meet("novice");
  // Light data will do for sending a request. Once Bob is a friend, the list must hold his full
  // data, which is checked below.
  Ref<UserData> him = must(UserDataCache::loadUsers({bob.id()}, /*light=*/true)).front();
  // Asks for the first page with a single entry. An empty list gives an empty object, which is how
  // Eve's missing mail shows.
  auto latestOf = [](Player& who, const QString& list) {
    return who.call("tamvelo/" + list, "[null, 1]")[0].toObject();
  };
  auto quoted = [](const QString& text) { return "'" + text + "'"; };

  QString request = quoted(std::get<0>(must($message().sendFriendRequest(him)))->keyString);
  // Knowing the key isn't enough: the request can be accepted by the one it was sent to and nobody
  // else.
  EXPECT_THROW(eve.call("tamvelo/message acceptFriendRequest", "[" + request + "]"),
               std::exception);
  // Has the list fetched before Bob accepts. He can then get into it only because opening the
  // result brings him there.
  must(FriendHelper::getFriends());
  bob.call("tamvelo/message acceptFriendRequest", "[" + request + "]");
  Ref<Message> result = must(inbox.getMessages())->front();
  ASSERT_EQ(result->type, Message::TYPE_REQUEST_RESULT);
  EXPECT_EQ(must(inbox.openMessages({result})).opened.size(), 1u);
  EXPECT_TRUE(driver.until([&] { return bool(FriendHelper::getUserData(bob.id())); }));
  EXPECT_FALSE(FriendHelper::getUserData(bob.id())->isLightData());
  EXPECT_TRUE(player().isFriend(bob.id()));

  Ref<Message> letter =
      must($message().sendMessage(him, "こんにちは", Master::getStampInfoById(2)));
  EXPECT_EQ(player().stampHistories.front(), 2);
  EXPECT_EQ(latestOf(bob, "message getMessages")["message"], "こんにちは");
  bob.call("tamvelo/message sendStamp", "[" + quoted(letter->keyString) + ", 1]");
  Ref<Message> stamped = must($message().getStampMessages()).front();
  ASSERT_EQ(stamped->getUnreadReplies().size(), 1u);
  EXPECT_EQ(stamped->getUnreadReplies()[0].sender, bob.id());
  // Marks the replies as read in the object at hand, and the next fetch no longer begins with this
  // letter.
  must($message().readStamps({stamped}));
  EXPECT_TRUE(stamped->allReplyReaded());
  EXPECT_NE(must($message().getStampMessages()).front()->keyString, letter->keyString);

  must($message().sendPresent(him, item("おにぎり"), 1));
  EXPECT_EQ(player().countItem(1), 11);
  // Opens two brackets and closes one; the calls below add the flag and the last bracket, giving
  // [['key'], false].
  QString present =
      "[[" + quoted(latestOf(bob, "message getMessages")["keyString"].toString()) + "]";
  EXPECT_TRUE(latestOf(eve, "message getMessages").isEmpty());
  // Eve's attempt puts one entry into the second list of the answer, and it doesn't use the
  // present up: Bob still gets his rice ball afterwards.
  EXPECT_EQ(eve.call("tamvelo/message open3", present + ", false]")[1].toArray().size(), 1);
  int had = bob.count("おにぎり");
  bob.call("tamvelo/message open3", present + ", false]");
  EXPECT_EQ(bob.count("おにぎり"), had + 1);
  // Both sides keep a history of the present, the giver's naming Bob and the receiver's naming the
  // giver.
  EXPECT_EQ(HistoryTexts::explain(*must($history().getHistories()).front()),
            "ぼぶにおにぎりをプレゼントしました");
  Ref<History> his = History::parse(latestOf(bob, "history getHistories"));
  EXPECT_TRUE(HistoryTexts::changeValuesText(*his).contains("あんからのプレゼント：おにぎり"));

  auto photo = make<RoomPhoto>();
  photo->title = "わがや";
  // The odd size shows how the thumbnail is rounded: a quarter of 961 is 240.25, and it becomes
  // 241 wide. The picture itself keeps its 641 lines.
  must($roomContest().uploadPhoto(photo, *make<Pixels>(961, 641, 0xFF88CCFF)));
  QString key = quoted(photo->keyString);
  bob.call("tamvelo/roomContest likePhotos", "[[" + key + "], false]");
  EXPECT_THROW(eve.call("tamvelo/roomContest deletePhoto", "[" + key + "]"), std::exception);
  Ref<RoomPhoto> posted = must($roomContest().getPhotos()).at(0);
  EXPECT_EQ(std::tuple(posted->title, posted->like), std::tuple(QString("わがや"), 1));
  EXPECT_EQ(must(posted->createThumbnailBitmap())->width(), 241);
  EXPECT_EQ(must(posted->loadPicture())->height(), 641);
  must($roomContest().deletePhoto(posted));
  EXPECT_TRUE(must($roomContest().getPhotos()).empty());

  bob.call("tamvelo/userData addBlacklist", "[" + quoted(me.id()) + "]");
  EXPECT_EQ(codeOf($message().sendPresent(him, item("おにぎり"), 1)), Errors::ACTION_RESTRICTION);
  // The refused present mustn't have been taken from the giver: he still has the 11 left after the
  // first one.
  EXPECT_EQ(me.count("おにぎり"), 11);
  bob.call("tamvelo/userData removeBlacklist", "[" + quoted(me.id()) + "]");
  // The ban works the other way round as well: now Bob can't write to the player who has banned
  // him.
  must($userData().addBlacklist(him));
  EXPECT_THROW(
      bob.call("tamvelo/message sendMessage", "[" + quoted(me.id()) + ", 'ねえ', -1, true]"),
      std::exception);
}

TEST_F(SocialServicesTest, TheFirstPageIsKeptForTenMinutesAndLosesWhatIsOpened) {
  playAs("veteran");
  Analytics::init();
  // The page is shared, so whatever gets opened or accepted below disappears from this very list.
  SharedMessages page = must($message().getMessages());
  ASSERT_EQ(page->size(), 6u);
  auto all = must($message().openMessages(*page));
  EXPECT_EQ(all.opened.size(), 4u);
  ASSERT_EQ(page->size(), 2u) << "the operators' letter and the request want to be read";
  EXPECT_EQ(AnalyticsSink::events().back().parameters.at("reason"), "メッセージ");
  EXPECT_EQ(AnalyticsSink::events().back().parameters.at("value"), 5);

  // A friend request isn't opened like a letter. It stays in the list until it is accepted.
  EXPECT_FALSE(must($message().open(page->back())).isOpened());
  must($message().acceptFriendRequest(page->back()));
  EXPECT_TRUE(player().isFriend("minato"));
  EXPECT_EQ(page->size(), 1u);

  // 595 seconds are still within the ten minutes and give the same page; the 5 after them make it
  // 600, and a new page is fetched.
  driver.skip(595);
  EXPECT_EQ(must($message().getMessages()), page);
  driver.skip(5);
  EXPECT_NE(must($message().getMessages()), page);

  // Pages of one letter each. The empty page after the second letter ends the list, and lastSent()
  // is null from then on.
  EXPECT_EQ(must($message().getSentMessages(1)).at(0)->to, "sora");
  EXPECT_EQ(must($message().nextSentMessages()).at(0)->to, "tsumugi");
  EXPECT_TRUE(must($message().nextSentMessages()).empty());
  EXPECT_TRUE($message().lastSent().isNull());
}

TEST_F(SocialServicesTest, TheCheckerTellsTheInboxAndAsksOnlyWhenItMust) {
  playAs("veteran");
  std::vector<size_t> told;
  auto& checker = MessageChecker::instance();
  checker.sigNewArrival.add(quorbi.get(), [&](const Messages& all) { told.push_back(all.size()); });
  auto start = [&] {
    checker.start();
    driver.run(1);
  };
  // A check that failed tells nobody, and the badge says -1 for a number not known yet, which
  // isn't the same as 0.
  standIn.fail(503, "getMessages");
  start();
  EXPECT_EQ(inbox.messageNumForBadge(), -1);
  standIn.behave();
  start();
  // A second start within ten minutes neither asks nor tells again, so there is a single 6 in the
  // list.
  start();
  EXPECT_EQ(told, (std::vector<size_t>{6}));

  meet("veteran").call("tamvelo/message sendMessage", "['" + me.id() + "', 'やあ', -1, false]");
  start();
  // The new letter isn't noticed yet, as the last check is still fresh.
  EXPECT_EQ(inbox.messageNumForBadge(), 6);
  driver.skip(601);
  start();
  EXPECT_EQ(told, (std::vector<size_t>{6, 7}));
  must(inbox.getMessages());
  // These two are the checker's own. The inbox takes over what the checker has just fetched and
  // doesn't ask by itself.
  EXPECT_EQ(asked("message getMessages"), 2);
  // Asks even though the last answer is fresh, and tells the number again although it is still 7.
  must(checker.forceCheck());
  EXPECT_EQ(told, (std::vector<size_t>{6, 7, 7}));
  EXPECT_EQ(inbox.messageNumForBadge(), 7);
  // For the inbox an answer grows old after a minute, much sooner than for the checker, so this
  // makes the fourth call.
  driver.skip(61);
  must(inbox.getMessages());
  EXPECT_EQ(asked("message getMessages"), 4);
}

TEST_F(SocialServicesTest, OtherPlayersAreFetchedOnce) {
  playAs("veteran");
  // No id means a letter from the operators, whose name needs no fetching. A player not loaded yet
  // is given as unknown.
  EXPECT_EQ(UserDataCache::getName({}), "ぽむるてきろ運営チーム");
  EXPECT_EQ(UserDataCache::getName("ren"), "名前不明");
  EXPECT_FALSE(must(UserDataCache::loadUser("nobody")));
  must(UserDataCache::loadUser(me.id(), true));
  // The player's own id must lead to the viewer himself and not to a second copy, which would miss
  // his changes.
  EXPECT_EQ(UserDataCache::getUser(me.id()), UserData::viewer());

  standIn.slow(2, "getFriends");
  // Gives up after 1 while the answer takes 2. The next caller joins the question already under
  // way, so the server sees one call.
  FriendHelper::getFriends().within(1);
  EXPECT_EQ(must(FriendHelper::getFriends()).size(), 6u) << "the impatient one spoke for all";
  must(FriendHelper::getFriends());
  EXPECT_EQ(asked("userData getFriends"), 1);
  // The result doesn't keep the order asked for: yui and aoi come before ren, who wasn't known
  // yet, and an id without a player is left out without an error.
  EXPECT_EQ(idsOf(must(UserDataCache::loadUsers({"ren", "yui", "nobody", "aoi"}, true, true))),
            (QStringList{"yui", "aoi", "ren"}));
  EXPECT_EQ(asked("userData getUserItems"), 1);
  EXPECT_EQ(UserDataCache::getName("ren"), "れん");

  standIn.slow(20, "getOther");
  EXPECT_EQ(wait(UserDataCache::loadUser("chiyo")).error().kind, Error::Kind::Timeout);
  driver.run(10);
  EXPECT_FALSE(UserDataCache::getUser("chiyo")) << "a late answer is dropped";

  standIn.slow(10, "getWorkTravelCandidates");
  EXPECT_EQ(wait(NoFriendMemberHelper::getUsers(5)).error().kind, Error::Kind::Timeout);
  driver.run(10);
  // The argument is a time limit. The server still takes 10, so getUsers(1) can succeed only with
  // the late answer to the question before, which is kept here, unlike that of loadUser().
  EXPECT_FALSE(must(NoFriendMemberHelper::getUsers(1)).empty());
  EXPECT_TRUE(UserDataCache::getUser("chiyo"));
}

TEST_F(SocialServicesTest, WhatOthersChangeIsAskedForAgainAfterAMinute) {
  playAs("veteran");
  // Pairs each call with the lookup that should cause it, so that one loop can test the same rule
  // on five services.
  const std::map<QString, std::function<AnyFuture()>> lookedUp{
      {"message getMessages", [&] { return inbox.getMessages(); }},
      {"message getStampMessages",
       [] { return UnreadStampMessagesHolder::instance().getMessages(); }},
      {"userData getFriends", [] { return FriendHelper::getFriends(); }},
      {"recruit get", [] { return $recruit().getRecruit(); }},
      {"deco getLayouts", [] { return $deco().getLayouts(); }}};
  for (const auto& [call, lookUp] : lookedUp) {
    must(lookUp().withoutValue());
    // 50 seconds later the kept list still serves, and 10 more make the minute after which the
    // server is asked again. catchUp() then makes even a fresh list count as old.
    driver.skip(50);
    must(lookUp().withoutValue());
    EXPECT_EQ(asked(call), 1) << qPrintable(call);
    driver.skip(10);
    must(lookUp().withoutValue());
    EXPECT_EQ(asked(call), 2) << qPrintable(call);
    must($userData().catchUp());
    must(lookUp().withoutValue());
    EXPECT_EQ(asked(call), 3) << qPrintable(call) << " may have changed on another device";
  }
}

TEST_F(SocialServicesTest, WhatHeChangesHimselfIsInTheListsAtOnce) {
  playAs("veteran");
  standIn.slow(3, "recruit get");
  // Asked before the recruiting begins and answered after it. The late answer mustn't replace what
  // the player has put up meanwhile.
  auto earlier = $recruit().getRecruit();
  must($recruit().recruit(15, 7, 1, {}));
  EXPECT_TRUE(must($recruit().getRecruit().within(1))) << "nobody waits for the earlier question";
  EXPECT_TRUE(must(earlier)) << "it was asked before he put it up";
  EXPECT_TRUE($recruit().lastRecruit());

  Ref<UserData> stranger = must(NoFriendMemberHelper::getUsers()).back();
  ASSERT_TRUE(idsOf(must($userData().getStrokeable(30))).contains(stranger->id));
  // Makes the helper fetch its round, with the stranger still in it, before he is banned.
  ASSERT_NE(must(NadeMawariHelper::getNextUser())->id, stranger->id);
  must($userData().addBlacklist(stranger));
  EXPECT_FALSE(idsOf(must(NoFriendMemberHelper::getUsers())).contains(stranger->id));
  const int questions = asked("userData getStrokeable");
  // Goes through the rest of the round until the helper asks for a new one, so the stranger would
  // turn up if the old round still held him.
  while (asked("userData getStrokeable") == questions) {
    EXPECT_NE(must(NadeMawariHelper::getNextUser())->id, stranger->id);
  }

  must(FriendHelper::getFriends());
  Ref<UserData> yui = FriendHelper::getUserData("yui");
  // The stroke is done on an object fetched separately, yet the one in the friend list has to show
  // it.
  must($userData().stroke(must($userData().getOther("yui"))));
  EXPECT_FALSE(yui->relationship->isStrokeable()) << "he was met on the round, not in this list";
  must($userData().removeFriend(yui));
  EXPECT_FALSE(FriendHelper::getUserData("yui"));
  must($userData().catchUp());
  // As long as the friends are the same on the server, catching up keeps the list.
  EXPECT_TRUE(FriendHelper::isCached());
  // Removes a friend past the game, as another device would.
  me.call("tamvelo/userData removeFriend", "['" + player().friendIds.front() + "']");
  must($userData().catchUp());
  EXPECT_FALSE(FriendHelper::isCached()) << "the home room fetches them anew";
}

TEST_F(SocialServicesTest, TheHistoryPagesPastWhatItCannotShow) {
  playAs("veteran");
  EXPECT_EQ(must($history().getHistories(10)).size(), 10u);
  EXPECT_EQ(must($history().nextHistories(10)).size(), 2u);
  // A hidden entry, a null and an entry whose date can't be read: all three are left out. The page
  // is empty then, but the answer wasn't, so there may be more to come.
  answer("getHistories",
         "[{'type':'HistoryHidden','keyString':'2'}, null,"
         " {'type':'HistoryTalk','keyString':'1','created':'yesterday'}]");
  EXPECT_TRUE(must($history().getHistories()).empty());
  EXPECT_TRUE($history().hasNext());
  answer("getHistories", "null");
  must($history().nextHistories());
  // Only an answer with nothing in it ends the list.
  EXPECT_FALSE($history().hasNext());

  EXPECT_TRUE(must($visitorHistory().getVisitorHistories(2)).at(1)->isPresent());
  EXPECT_EQ(must($visitorHistory().nextHistories(1)).at(0)->visitorId, "sora");
  EXPECT_FALSE(must($recruit().getRecruit()));
  EXPECT_EQ(must($recruit().recruit(15, 7, 1, {}))->minLevel(), 25);
  EXPECT_FALSE(must($recruit().find()).empty());
}

TEST_F(SocialServicesTest, ALatePageDoesntMoveAListThatWasOpenedAnew) {
  playAs("veteran");
  must($history().getHistories(3));
  standIn.slow(30, "getHistories");
  // Asks for the second page of a list that is opened anew before the answer arrives.
  auto late = $history().nextHistories(3);
  driver.run(1);
  standIn.behave();
  must($history().getHistories(3));
  const QString second = must(late).front()->keyString;
  // The late page is still handed to its caller, but it mustn't move the new list on: the next
  // page has to be the second again, not the third.
  EXPECT_EQ(must($history().nextHistories(3)).front()->keyString, second);
}

TEST_F(SocialServicesTest, APhotosLengthsAreAlwaysTrue) {
  auto noise = make<Pixels>(2400, 1600);
  unsigned dice = 1;
  for (int y = 0; y < 1600; y += 4) {
    // Blocks of 4 by 4 each become one pixel when 2400 by 1600 is scaled to 600 by 400, so the
    // noise survives in the thumbnail and compresses badly.
    for (int x = 0; x < 2400; x += 4) {
      // The shift is done before the |, so the upper 24 bits of the number become the colour and
      // the alpha stays full. The sequence starts from a fixed 1, which makes the picture the same
      // in each run.
      noise->fill({x, y, 4, 4}, 0xFF000000 | (dice = dice * 1664525 + 1013904223) >> 8);
    }
  }
  // Makes sure that such a thumbnail, at quality 50, wouldn't fit a length of 16 bits, which ends
  // at 65535. Otherwise the test would prove nothing.
  ASSERT_GT(noise->scaled(600, 400)->toJpeg(50).toBase64().size(), 0xFFFF);
  auto photo = make<RoomPhoto>();
  QByteArray body = *RoomPhotoService::pack(*photo, *noise);
  // The body is a 16-bit length, the JSON, a 32-bit length and the picture, with both lengths
  // big-endian. end is where the JSON stops, so the picture begins at end + 4.
  int end = 2 + qFromBigEndian<quint16>(body.data());
  EXPECT_EQ(QJsonDocument::fromJson(body.mid(2, end - 2))["thumbnail"], photo->thumbnail);
  EXPECT_EQ(qFromBigEndian<qint32>(body.data() + end), body.size() - end - 4);

  auto small = make<Pixels>(8, 8);
  // 70000 characters can't fit the 16-bit length whatever becomes of the thumbnail, so pack() must
  // give nothing rather than a wrong length.
  photo->title = QString(70000, 'x');
  EXPECT_FALSE(RoomPhotoService::pack(*photo, *small));
  // A PNG is refused as a thumbnail, and an address that points to a file isn't loaded as a
  // picture.
  photo->thumbnail = small->toPng().toBase64();
  photo->url = "file:///etc/passwd";
  EXPECT_FALSE(wait(photo->createThumbnailBitmap()));
  EXPECT_FALSE(wait(photo->loadPicture()));
}

// Fills each of the lists as one player and then changes to another. Whatever a shared helper or a
// service still held would be shown to the wrong one.
TEST_F(SocialServicesTest, NothingOfTheFormerPlayerIsLeft) {
  playAs("veteran");
  must(MessageChecker::instance().forceCheck());
  must($message().getOpenedMessages());
  must($history().getHistories());
  must($visitorHistory().getVisitorHistories());
  must(FriendHelper::getFriends());
  must(NoFriendMemberHelper::getUsers());
  must($party().getData());
  must($v2018().init(false));
  PartyEventInfoLocator::setTargetEventInfo(Master::partyManager()->getEventInfoById(0));

  playAs("novice");
  EXPECT_EQ(inbox.messageNumForBadge(), -1);
  EXPECT_TRUE($message().lastOpened().isNull());
  EXPECT_FALSE($history().hasNext() || $visitorHistory().hasNext() || FriendHelper::isCached());
  EXPECT_FALSE(UserDataCache::getUser("chiyo"));
  EXPECT_FALSE($party().data() || $v2018().data() || PartyEventInfoLocator::targetEventInfo());
  MessageChecker::instance().start();
  driver.run(1);
  // The novice has no letters, so the badge goes from unknown to 0 once the checker has asked for
  // him.
  EXPECT_EQ(inbox.messageNumForBadge(), 0);
  // The list leaves out friends, and yui was a friend of the player before. Finding her shows that
  // it was fetched anew.
  EXPECT_TRUE(idsOf(must(NoFriendMemberHelper::getUsers())).contains("yui"))
      << "the former's friend";
}

}  // namespace
