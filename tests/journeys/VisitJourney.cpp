/*
 * Follows a player into other players' rooms: strangers, friends, special creatures, party rooms
 * and the stroke round. The fixture's steps wait for the room of the wanted owner and for its free
 * mode, since taps during a script or a change of scene would mean something else. Journeys check
 * both sides, the screen and what the server has stored or been asked. Explanations that come just
 * once hang on flags in ClientStatus, which some journeys set or clear before the visit. The last
 * test leaves the screens out and puts the refusal rules to bare UserData objects.
 */
#include "helper/player/OwnerDataLocator.h"
#include "helper/valentine/V2018Cache.h"
#include "model/player/ClientFlagId.h"
#include "model/player/ClientStatus.h"
#include "model/player/FlagId.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/message/FriendRequestMessageScene.h"
#include "scenes/message/PresentMessageScene.h"
#include "scenes/message/WriteMessageScene.h"
#include "scenes/room/modes/ScriptMode.h"
#include "scenes/select/FriendItemScene.h"
#include "scenes/select/present/FriendWishlistScene.h"
#include "scenes/social/UserInfoScene.h"
#include "scenes/visit/OtherRoomLoadingScene.h"
#include "scenes/visit/OtherUserFreeMode.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "scenes/visit/VisitRefusals.h"
#include "service/UserDataService.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "ui/popup/PopupManager.h"
#include "util/TransitSceneUtil.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/time/GameClock.h"

namespace {

struct VisitJourney : Journey {
  // Wall is a bare spot that closes menus and moves talks on; FirstAnswer is where a script's
  // first choice appears.
  static constexpr QPointF Wall{480, 300}, FirstAnswer{200, 585};

  // Only sets off and doesn't wait, for the journey in which the room doesn't arrive.
  void setOutFor(const QString& id) {
    $userData().getOther(id).then(ear.get(), [](const Ref<UserData>& owner) {
      TransitSceneUtil::transitOtherUserRoomScene(owner);
    });
  }
  Ref<OtherUserRoomScene> visit(const QString& id) {
    setOutFor(id);
    // Comparing the owner matters when the player is already in someone else's room, as that one
    // would otherwise pass for the new one.
    until([&] { return room() && room()->owner()->id == id; });
    return room();
  }
  static Ref<OtherUserRoomScene> room() {
    return Director::runningScene().as<OtherUserRoomScene>();
  }
  // True when the room is in its free mode, with no script running.
  static bool rests() { return room() && room()->currentMode().as<OtherUserFreeMode>(); }
  void openMenu() { tapUntil("btnNaderu"); }
  // Taps through a talk of unknown length. The arrow asks for a tap to go on; if the script still
  // runs after a short pause, a question may be waiting, and the first answer is given. It ends
  // when the room rests, or fails after 90 seconds.
  void talkThrough() {
    until(
        [&] {
          if (shows("talk_arrow")) tapAt(Wall);
          pass(0.3s);
          if (room() && room()->currentMode().as<ScriptMode>()) tapAt(FirstAnswer);
          return rests();
        },
        90s);
  }
  void refused(const char* button, const char* text) {
    tap(button);
    see(text);
    tap("OK");
  }
  void send() {
    tap("btnSend");
    settle();
    // The consent is asked for in some cases only, so the button is tapped just when it is there.
    if (shows("同意する")) tap("同意する");
  }
  // Friendship is stored with both players. The host must exist before the player can name its id,
  // and the host's own list can be filled only after startAs has created the player.
  Player befriend(const QString& with) {
    Player host = meet("novice", with);
    startAs("veteran", {.with = "{'friendIds': ['" + host.id() + "'], 'items': 'しょうじ×3'}"});
    host.change("{'friendIds': ['" + player.id() + "']}");
    return host;
  }

  // Receiver for the answer in setOutFor; it lives as long as the fixture.
  Ref<Object> ear = make<Object>();
};

const Detour toStrokeRound("stroke round", [] { TransitSceneUtil::transitNademawari(); });
const Detour toFriendsRoom("friend's room", [] {
  Detour::openAfter($userData().getOther("yui"), [](const Ref<UserData>& owner) {
    // The answer may come without an owner, in which case the detour stays where it is.
    if (owner) TransitSceneUtil::transitOtherUserRoomScene(owner);
  });
});

TEST_F(VisitJourney, ALinkLeadsToAStrangerWhoIsAskedToBeAFriend) {
  startAs("veteran");
  relaunch("pomul://?roomId=minato");
  reach<OtherUserRoomScene>();
  see("なぞは、だいたいとけた。");
  EXPECT_EQ(textOf("OtherUserInfo"), "レベル 42 みなと");
  EXPECT_FALSE(shows("MiniIconFriend"));
  glimpse("stranger");
  // Balloon and name plate leave on their own after a while. A tap on the wall brings the plate
  // back without opening the menu.
  seeNo("dengonFukidashi", 4s);
  seeNo("OtherUserInfo", 3s);
  tapAt(Wall);
  pass(1s);
  EXPECT_TRUE(shows("OtherUserInfo") && rests());

  openMenu();
  see("なぞは、だいたいとけた。");
  picture("menu");
  refused("btnPresent", "ぽむる友にならないと、自由に");
  refused("btnMessage", "メッセージは送れません");
  tap("btnKagu");
  reach<FriendItemScene>();
  tap("closeBtn");
  tap("btnUserInfo");
  reach<UserInfoScene>();
  tap("closeBtn");

  tap("btnFriendRequest");
  reach<FriendRequestMessageScene>();
  tap("messageText");
  type("よろしくね");
  tap("btnOk");
  send();
  reach<OtherUserRoomScene>();
  EXPECT_EQ(standIn.seen("tamvelo/message sendFriendRequest2"), 1);
  // The button must be gone at once and still be gone when the menu is opened again.
  seeNo("btnFriendRequest");
  tapAt(Wall);
  until(rests);
  openMenu();
  settle();
  EXPECT_FALSE(shows("btnFriendRequest"));
  // The request concerns one owner only: in another room the button is offered again.
  visit("chiyo");
  openMenu();
  see("btnFriendRequest");
  // An empty text means that nothing is refused.
  EXPECT_TRUE(VisitRefusals::atelierPresent(*room()->owner(), "素材アイテム").isEmpty());
}

// Two strokes of ordinary power and one extra give three rooms. left is the ordinary power after
// the stroke: 1, 0, and −1 for the extra one, which the screen still shows as 0.
TEST_F(VisitJourney, TheRoundGoesOnUntilThePowerIsUsedUp) {
  startAs("veteran", {.with = "{'strokePower': 2, 'strokePowerEx': 1}", .luck = 0});
  tap("btnNademawari");
  QStringList visited;
  for (int left = 1; left >= -1; --left) {
    // Waits for an owner not met yet, so the round must not lead to the same room twice.
    until([&] { return room() && !visited.contains(room()->owner()->id); });
    visited << room()->owner()->id;
    EXPECT_FALSE(shows("NextStrokeButton"));
    see("てへへ〜");
    EXPECT_TRUE(textOf("ctfNadepower").startsWith(QString::number(std::max(left, 0)) + " / "));
    EXPECT_EQ(textOf("ctfTolmi").toInt(), player.number("tolmi"));
    // The first room tests the button to the next one: it goes by itself after a few seconds,
    // comes back with a tap on the wall, and hides while the view is scrolled or the menu is open.
    if (left == 1) {
      pass(0.6s);
      glimpse("round");
      until(rests);
      seeNo("NextStrokeButton", 3s);
      tapAt(Wall);
      if (ScreenResolutionUtil::enableScroll()) {
        tap("ButtonScroll");
        seeNo("NextStrokeButton", 0.1s);
        tap("btnClose");
      }
      openMenu();
      EXPECT_FALSE(shows("NextStrokeButton"));
      tapAt(Wall);
    }
    // Here the round goes on through btnNademawari, in the first room through NextStrokeButton;
    // both ways must work.
    if (left == 0) {
      see("NextStrokeButton");
      tapAt(placeOf("btnNademawari"));  // the creature is still laughing
    } else if (left > 0) {
      tap("NextStrokeButton");
    }
  }
  until(rests);
  // With both powers at zero, neither the round's button nor the menu allows another stroke.
  EXPECT_EQ(textOf("tfExNadePower"), "＋0");
  EXPECT_FALSE(shows("NextStrokeButton"));
  EXPECT_GT(player.number("tolmi"), 250000);
  openMenu();
  refused("btnNaderu", "なでパワーがたりません");
}

TEST_F(VisitJourney, AnAdvertisementWaitsInAVisitedRoomButNotOnTheRound) {
  startAs("veteran");
  Ref<UserData> owner = visit(meet("novice").id())->owner();
  // Counts the popups queued by a visit. The number is read in the loading scene, before the room
  // can take them out, and the queue is emptied afterwards so that the second call starts from
  // nothing.
  auto queuedFor = [&](bool onRound) {
    // No dice are thrown during the opening tutorial.
    UserData::viewer()->flags.set(FlagId::COMPLETE_OPENING_TUTORIAL, false);
    PopupChoice::choose(PopupChoice::Destination::Other);  // the first chance of all is passed over
    TransitSceneUtil::transitOtherUserRoomScene(owner, onRound);
    reach<OtherRoomLoadingScene>();
    int queued = PopupManager::num();
    UserData::viewer()->flags.set(FlagId::COMPLETE_OPENING_TUTORIAL);
    PopupManager::removeAllPopup();
    reach<OtherUserRoomScene>();
    return queued;
  };
  EXPECT_EQ(queuedFor(/*onRound=*/false), 1);
  EXPECT_EQ(queuedFor(/*onRound=*/true), 0);
}

TEST_F(VisitJourney, ABeginnerStrokesOnceAndTheJellyfishExplains) {
  startAs("novice", {.luck = 0});
  // This explanation is marked as done, so that it doesn't come between the steps.
  ClientStatus::instance().setFlag(ClientFlagId::DONE_EXPLAIN_FRIEND);
  visit("aoi");
  see("blink_text_plase_touch");
  glimpse("invitation");
  openMenu();
  see("baloon_please_request");
  picture("recommendation");
  tap("btnContest");
  see("レベル10から参加できます");
  tap("OK");
  EXPECT_FALSE(shows("HalfHeartIcon"));
  tap("btnNaderu");
  see("てへへ〜");
  EXPECT_TRUE(shows("HalfHeartIcon"));
  EXPECT_GT(player.number("tolmi"), 400);
  see("その人に友情ポイントが");
  picture("lesson");
  until([&] {
    tapAt(Wall);
    // The lesson's length isn't fixed, so each check taps once more until the flag says that it
    // has been told.
    return ClientStatus::instance().getFlag(ClientFlagId::DONE_EXPLAIN_STROKE_OTHERS);
  });

  openMenu();
  tap("btnNaderu");
  see("なでる事はできません");
  // The second stroke is refused before anything is sent, so the server has heard of one.
  EXPECT_EQ(standIn.seen("tamvelo/userData strokeOther"), 1);
}

// The friend wishes for one しょうじ. Friends get friendMessage and not the plain message, and it is
// repeated six times here to make the balloon big enough to cover the name.
TEST_F(VisitJourney, AFriendGetsWhatTheRedHintNames) {
  Player host = befriend(
      "{'wishItemIds': ['@しょうじ'], 'wishItemNum': [1], 'message': 'どなた？', "
      "'friendMessage': '" +
      QString("いらっしゃい。ゆっくりしていってね。").repeated(6) + "'}");
  visit(host.id());
  see("いらっしゃい");
  see("しょうじをほしがってます");
  pass(1s);
  glimpse("hint");
  // While the hint shows, the button leads straight to the letter with the wished item. Later,
  // from the menu, the same button asks for the kind first.
  tap("btnPresent");
  reach<PresentMessageScene>();
  send();
  tapUntil("はじめが");
  picture("thanks");
  EXPECT_FALSE(canTap("btnHome"));
  EXPECT_FALSE(shows("まめ")) << "the name sticks out from under the balloon";
  talkThrough();
  EXPECT_TRUE(shows("まめ"));
  EXPECT_EQ(player.count("しょうじ"), 2);
  // The owner's data in the visitor's game must follow the present at once: the wish is gone and
  // the item is counted.
  EXPECT_TRUE(room()->owner()->wishItemIds.empty());
  EXPECT_EQ(room()->owner()->countItem(player.itemId("しょうじ")), 1);
  EXPECT_FALSE(shows("presentWin"));
  EXPECT_GT(see("profilePlace")->width(), 60);

  openMenu();
  tap("btnPresent");
  see("btnGift");
  picture("kinds");
  // The host is a novice below level 9, so friendship alone doesn't open this kind.
  refused("btnMaterial", "レベル9未満のユーザーには、素材アイテムをプレゼントできません。");
  tap("btnWishlist");
  reach<FriendWishlistScene>();
  tap("closeBtn");
  tap("btnMessage");
  reach<WriteMessageScene>();
  tap("closeBtn");
  EXPECT_TRUE(shows("MiniIconFriend"));
  tap("btnUserInfo");
  tap("btnRemoveFriend");
  tap("はい");
  tap("closeBtn");
  reach<OtherUserRoomScene>();
  EXPECT_FALSE(shows("MiniIconFriend"));
}

// The flag for the first present may be set only by one that arrived. Of two attempts the first
// fails, and just one of the two しょうじ is gone at the end.
TEST_F(VisitJourney, OnlyAPresentThatArrivesIsTheSpecialCreaturesFirst) {
  startAs("veteran", {.with = "{'items': 'しょうじ×2'}"});
  auto isDone = [] {
    return ClientStatus::instance().getFlag(ClientFlagId::DONE_FIRST_TEKI_PRESENT);
  };
  ClientStatus::instance().setFlag(ClientFlagId::DONE_FIRST_TEKI_PRESENT, false);
  visit("tekipomul");
  auto give = [&] {
    openMenu();
    tap("btnPresent");
    tap("btnNormal");
    tap("cell0");
    tap("btnPresent");
    send();
  };
  standIn.fail(500, "message sendPresent");
  give();
  see("プレゼント送信に失敗しました");
  tapUntil("OK");
  tap("OK");
  until(rests);
  EXPECT_FALSE(isDone());

  standIn.behave();
  give();
  see("しかと受けとったてき");
  EXPECT_TRUE(isDone()) << "he may leave amid the thanks";
  talkThrough();
  EXPECT_EQ(player.count("しょうじ"), 1);
}

TEST_F(VisitJourney, TheSpecialCreatureThanksHimLaterForAFirstStrokeThatWasCutShort) {
  startAs("veteran");
  for (auto flag : {ClientFlagId::DONE_FIRST_TEKI_STROKE, ClientFlagId::DONE_SECOND_TEKI_TALK}) {
    ClientStatus::instance().setFlag(flag, false);
  }
  // The stroke is sent past the screens, so the server knows of it while the flags say that its
  // thanks were never heard. The next visit has to make up for them.
  player.call("tamvelo/userData strokeOther", "['tekipomul']");
  visit("tekipomul");
  see("いい手つきてき");
}

TEST_F(VisitJourney, UnderABannerInACampaignEveryPickerLeadsBack) {
  startAs("veteran", {.date = "2025-04-02 12:00", .ads = true});
  visit("yui");
  pass(1s);
  glimpse("campaign");
  tapAt(Wall);
  see("btnNaderu");
  tap("btnPresent");
  picture("kinds");
  // Each picker must lead back to the room with the choice of kinds still open, as the next pass
  // taps there without opening it again.
  for (const char* button : {"btnDeco", "btnMaterial", "btnEvent", "btnGift"}) {
    SCOPED_TRACE(button);
    tap(button);
    until([] { return !room(); });
    tap("closeBtn");
  }
  tap("btnContest");
  until([] { return !room(); });
  tap("closeBtn");
  tap("btnNaderu");
  see("てへへ〜");
}

TEST_F(VisitJourney, ARoomThatNeverComesLeavesAWayHome) {
  startAs("veteran");
  standIn.slow(1000, "/item/");
  setOutFor("chiyo");
  see("chiyoの部屋にアクセス中...");
  // The advice comes after a long wait, so this limit is wider than usual.
  see("キャッシュクリアを実行してください", 21s);
  standIn.behave();
  tap("OK");
  tap("btnHome");
  reach<MyRoomScene>();
}

TEST_F(VisitJourney, APartyRoomIsShownInPlaceOfTheOwnersOwn) {
  Player host = meet("veteran");
  startAs("veteran", {.date = "2025-02-14 12:00"});
  auto shown = visit(host.id());
  // In the event the room takes its furniture from the party data; the next check makes sure that
  // the owner's own wall is a different one, or the first would prove nothing.
  EXPECT_EQ(shown->equipments().wallId, V2018Cache::getSoon(host.id())->equipments.wallId);
  EXPECT_NE(shown->equipments().wallId, shown->owner()->equipments.wallId);
}

TEST_F(VisitJourney, TheFirstRefusalThatAppliesIsTold) {
  struct Case {
    const char* owner;
    bool isBlocked, isFriend, favours;
    int daysAway;
    const char *stroke, *present, *message;  // how each begins
  };
  // Neighbouring rows differ in one point to show the order. At 13 days away a present is
  // accepted, at 14 it isn't; for someone who isn't a friend, that reason comes before the two
  // weeks; and a block comes before the jellyfish's own refusal.
  const Case cases[] = {
      {"you", false, true, false, 13, "", "", ""},
      {"you", false, true, false, 14, "", "2週間", ""},
      {"you", false, false, true, 14, "", "ぽむる友に", ""},
      {"kuragepomul", true, false, false, 0, "アクセスブロック", "アクセスブロック", "ぽむる友に"},
      {"kuragepomul", false, false, false, 0, "クラゲ", "クラゲ", "ぽむる友に"},
      {"tekipomul", false, true, false, 14, "", "プレゼントをする前に", "てきぽむる"}};
  auto expectBegins = [](const QString& told, const QString& wanted) {
    // Where nothing is expected the whole text is compared, so an unexpected refusal fails.
    // Cutting it to length 0 would let everything pass.
    EXPECT_EQ(wanted.isEmpty() ? told : told.left(wanted.size()), wanted);
  };
  for (const Case& one : cases) {
    auto me = make<UserData>(), owner = make<UserData>();
    me->id = "me";
    // Extra power keeps the stroke from being refused for lack of it, which would hide the reasons
    // under test.
    me->strokePowerEx = 3;
    owner->id = one.owner;
    owner->accessed = GameClock::now().addDays(-one.daysAway);
    if (one.isBlocked) me->blacklistIds = {owner->id};
    if (one.isFriend) me->friendIds = {owner->id};
    if (one.favours) owner->favoUserIds = {me->id};
    expectBegins(VisitRefusals::stroke(*me, *owner), one.stroke);
    expectBegins(VisitRefusals::present(*me, *owner, /*hasStrokedTeki=*/false), one.present);
    expectBegins(VisitRefusals::message(*me, *owner), one.message);
  }
}

}  // namespace
