#include <QDir>
#include <QImage>
#include <QStandardPaths>

#include "helper/player/BeginnerChallengeHelper.h"
#include "helper/player/OwnerDataLocator.h"
#include "helper/system/ReinitializeHelper.h"
#include "helper/valentine/V2018Cache.h"
#include "helper/wish/PresentItemHelper.h"
#include "model/Master.h"
#include "model/player/FlagId.h"
#include "platform/display/Pixels.h"
#include "scenes/common/ErrorScene.h"
#include "scenes/contest/InputPhotoScene.h"
#include "scenes/etc/share/ShareScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "service/LoaderService.h"
#include "service/UserDataService.h"
#include "support/Journey.h"
#include "task/FutureTaskExecutor.h"
#include "task/ScreenShotTask.h"
#include "task/ShowAlertMultiDialogTask.h"
#include "task/ShowDisplayObjectTask.h"
#include "task/ShowLoaderTask.h"
#include "task/StampBeginnerBoardTask2.h"
#include "ui/InfomationWindow.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/TransitSceneUtil.h"
#include "util/WebViewUtil.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/ShapeFactory.h"

namespace {

struct WaysJourney : Journey {
  using Home = MyRoomScene;

  // Turns an answer that comes later into a return value: the callback fills the local record, and
  // until lets the game run on meanwhile. With light set, a lighter record is asked for, which a
  // visit has to complete.
  Ref<UserData> fetch(const Player& other, bool light = false) {
    Ref<UserData> record;
    $userData().getOther(other.id(), light).then(ear.get(), [&](const auto& r) { record = r; });
    until([&] { return record != nullptr; });
    return record;
  }
  // During the change of scenes the locator may be empty or still name the former owner, and
  // neither counts as arrival. The line is passed on so that a failure points at the test and not
  // at this helper.
  void reachRoomOf(const Player& other, Line line = Line::current()) {
    until([&] { return OwnerDataLocator::get() && OwnerDataLocator::get()->id == other.id(); },
          Patience, line);
    settle();
  }
  // The empty locator matters to the next visit: were the old owner still there, reachRoomOf would
  // be content at once when the same host is visited again.
  void goHome(Line line = Line::current()) {
    tap("btnHome", line);
    reach<Home>(Patience, line);
    EXPECT_FALSE(OwnerDataLocator::get());
  }

  // Receives the callbacks of the tests and holds the touch guard of the first one; it lives as
  // long as the fixture.
  Ref<Object> ear = make<Object>();
};

TEST_F(WaysJourney, ASequenceShowsAPictureAndThenTakesAPhoto) {
  startAs("veteran");
  auto room = reach<Home>();
  bool over = false;
  // Touches are barred from before the sequence starts until its second task has shown the alert.
  TouchGuard::of(ear.get()).enableTouchArea(false);
  // The tasks run one after another, and over turns true when the last has ended. That happens
  // when the photo's window is closed with closeBtn, far below.
  FutureTaskExecutor::executeTasks(
      {make<ShowLoaderTask>("/icon/icon_clothes_kurage", room, true, 4, 427, 320),
       make<ShowAlertMultiDialogTask>(QStringList{"はい、チーズ！"}),
       make<ScreenShotTask>(room, "今日のきなこのお部屋")})
      .then(ear.get(), [&] { over = true; });
  pass(2s);
  picture("picture");
  tapUntil("はい、チーズ！");
  TouchGuard::of(ear.get()).release();
  tap("OK");
  see("btnSaveShort");
  picture("photo");

  tap("btnSaveShort");
  see("画像を保存しました");
  settle();
  // A second tap on the same place must not save the picture again, which is why the folder is
  // expected to hold exactly one file.
  tapAt(placeOf("btnSaveShort"));
  settle();
  QDir folder(QStandardPaths::writableLocation(QStandardPaths::PicturesLocation));
  ASSERT_EQ(folder.entryList(QDir::Files).size(), 1);
  QImage saved(folder.filePath(folder.entryList(QDir::Files)[0]));
  EXPECT_EQ(saved.height(), 640);
  EXPECT_GE(saved.width(), 854);
  // Two points of one column have to differ, so a picture of a single colour doesn't pass.
  EXPECT_NE(saved.pixel(400, 100), saved.pixel(400, 600));

  // Twice, because the photo's window must still have its picture after the return from
  // ShareScene.
  for (int i = 0; i < 2; ++i) {
    tap("btnShareShort");
    Value request = reach<ShareScene>()->data;
    EXPECT_TRUE(request["message"].toText().contains("pomul?id=" + player.id()));
    EXPECT_TRUE(request["message"].toText().endsWith(" #ぽむるてきろ"));
    EXPECT_EQ(request["bitmap_data"].toObject<Pixels>()->width(), saved.width());
    Director::popScene();
  }
  tap("btnContest");
  EXPECT_TRUE(reach<InputPhotoScene>()->data["bitmap_data"]);
  Director::popScene();
  tap("closeBtn");
  EXPECT_TRUE(over);
  seeNo("preview");

  // Only the room at home can enter the contest.
  tap("btnShop");
  settle();
  make<ScreenShotTask>(Director::runningScene(), "まち")->start();
  see("btnSave");
  EXPECT_FALSE(shows("btnContest"));
}

TEST_F(WaysJourney, ARestartLeavesNothingOfTheRunBefore) {
  startAs("veteran");
  auto window = ShapeFactory::createRect(0xFF0000, 300, 200);
  // Both the window's task and the alert would set this flag, so false at the end means that
  // neither went on.
  bool wentOn = false;
  make<ShowDisplayObjectTask>(window, Director::topLayerSprite(), true)
      ->start()
      .then(ear.get(), [&] { wentOn = true; });
  settle();
  // The answer is still out when the restart comes. Together with the window, the alert, the web
  // view and the disabled tab it makes up what must not outlive the run.
  standIn.slow(20, "userData getStrokeable");
  TransitSceneUtil::transitNademawari();
  TamveloDialog::showAlert("", "まえのおしらせ").then(ear.get(), [&] { wentOn = true; });
  WebViewUtil::show({}, *Director::runningScene());
  Director::setDisableGlobalTab(true);
  pass(1s);

  ReinitializeHelper::restart();
  EXPECT_FALSE(window->isOnStage());
  EXPECT_FALSE(shows("まえのおしらせ"));
  EXPECT_FALSE(InfomationWindow::isShowing());
  EXPECT_FALSE(LoadingIconWithDark::isShowing());
  see("btnStartApp");
  passTitle();
  // Longer than the delay of 20 set above, so the late answer of the old run has had time to come,
  // and must not lead him away from home.
  skip(25s);
  tapAt({400, 100});
  settle();
  reach<Home>();
  EXPECT_FALSE(wentOn);
  picture("restarted");
  tap("btnNademawari");
  until([] { return OwnerDataLocator::get() != nullptr; });
}

TEST_F(WaysJourney, ALinkLeadsToARoomOrElseHome) {
  Player host = meet("novice");
  startAs("veteran");
  relaunch("pomul://?roomId=" + host.id());
  reachRoomOf(host);
  goHome();

  relaunch("pomul://?roomId=nobody");
  see("ユーザーnobodyが見つかりません。IDが正しいかご確認ください。");
  reach<Home>();

  // The delay outlasts the client's patience, and the link ends like a lost connection. Its id has
  // to be gone afterwards, or the next return to the game would follow it again.
  standIn.slow(40, "userData getOther");
  relaunch("pomul://?roomId=" + host.id());
  see("通信に失敗しました", 40s);
  tap("OK");
  reach<Home>();
  EXPECT_TRUE(TransitSceneUtil::directRoomAccessId.isEmpty());

  // Amid a start it waits for his record, which may be another player's than before.
  standIn.behave();
  standIn.slow(5, "userData getSelf");
  // Kept for comparison: if viewer is another object by the time the room opens, the link has
  // waited for the new record.
  Ref<UserData> before = UserData::viewer();
  ReinitializeHelper::restart();
  pass(1s);
  // The id is set while the game is inactive, and the return to activity is what makes the game
  // follow it.
  driver.setActive(false);
  TransitSceneUtil::directRoomAccessId = host.id();
  driver.setActive(true);
  reachRoomOf(host);
  EXPECT_NE(UserData::viewer(), before);
}

TEST_F(WaysJourney, OfSeveralLinksTheLastLeadsOnAndOnlyOnce) {
  Player first = meet("novice"), last = meet("novice");
  startAs("veteran");
  standIn.slow(5, "userData getOther");
  // The links come a second apart while an answer takes five, so the requests overlap. The first
  // host must be dropped, and the repeated one must not open his room twice.
  for (const Player& host : {first, last, last}) {
    driver.setActive(false);
    TransitSceneUtil::directRoomAccessId = host.id();
    driver.setActive(true);
    pass(1s);
  }
  until([] { return OwnerDataLocator::get() != nullptr; });
  EXPECT_EQ(OwnerDataLocator::get()->id, last.id());
  auto room = reach<OtherUserRoomScene>();
  // Time enough for the remaining answers. The same scene object must still be running, not a
  // second one for the same host.
  skip(10s);
  EXPECT_EQ(Director::runningScene(), room);
}

TEST_F(WaysJourney, AVisitBringsTheRecordUpToDate) {
  Player host = meet("novice", "{'items': 'いと×0'}");
  startAs("veteran");

  TransitSceneUtil::transitOtherUserRoomScene(fetch(host, /*light=*/true));
  reachRoomOf(host);
  Ref<UserData> record = OwnerDataLocator::get();
  EXPECT_FALSE(record->isLightData());
  goHome();

  host.change("{'items': 'いと×7'}");
  // The count is read from the record held since the first visit, so it can change only if a visit
  // renews that very object.
  auto visitAfter = [&](Seconds time) {
    skip(time);
    TransitSceneUtil::transitOtherUserRoomScene(record);
    reachRoomOf(host);
    goHome();
    return record->countItem(host.itemId("いと"));
  };
  // After two minutes the record still passes for fresh, so the count stays 0 although the server
  // has 7. After four the server fails, and the visit goes on with the old record. One second
  // after it has recovered the visit brings 7, so a failed try doesn't put off the next.
  EXPECT_EQ(visitAfter(2min), 0);
  standIn.fail(500, "userData");
  EXPECT_EQ(visitAfter(2min), 0);
  standIn.behave();
  EXPECT_EQ(visitAfter(1s), 7);

  host.call("tamvelo/userData addBlacklist", "['" + player.id() + "']");
  // The record can still be fetched after the block; it is the visit that is refused, and it must
  // leave no owner behind.
  TransitSceneUtil::transitOtherUserRoomScene(fetch(host));
  see("ブロックされているため");
  EXPECT_FALSE(OwnerDataLocator::get());
  tap("OK");
  reach<Home>();
}

TEST_F(WaysJourney, InTheValentineEventThePartyRoomCountsToo) {
  Player host = meet("novice"), other = meet("novice");
  startAs("veteran", {.date = "2025-02-14 12:00"});
  until([] { return $v2018().data() != nullptr; });

  // He has two lamps, and one stands in his room.
  Ref<ItemInfo> lamp = Master::getItemInfoById(player.itemId("きのこのランプ"));
  EXPECT_TRUE(PresentItemHelper::checkEnablePresentWhenEvent(*lamp));
  // One lamp in his room and one in the party room use up both: 2 - 1 - 1 leaves 0 to give away.
  $v2018().data()->decoLayout.smallObjPlacements = {{lamp->id}};
  EXPECT_FALSE(PresentItemHelper::checkEnablePresentWhenEvent(*lamp));
  see("所持している2個をすべて");
  tap("OK");

  TransitSceneUtil::transitOtherUserRoomScene(fetch(host));
  reachRoomOf(host);
  EXPECT_TRUE(V2018Cache::getSoon(host.id()));
  standIn.fail(500, "valentine2018");
  // It takes another host, since the event data of the first are in the cache by now and could
  // hide the fault.
  TransitSceneUtil::transitOtherUserRoomScene(fetch(other));
  reach<ErrorScene>();
}

TEST_F(WaysJourney, TheRoundOfStrokingAsksOnceForManyRooms) {
  startAs("veteran");
  standIn.fail(500, "userData getStrokeable");
  tap("btnNademawari");
  tap("OK");
  see("他ユーザーのデータ取得に失敗しました");

  standIn.behave();
  QStringList visited;
  for (int i = 0; i < 2; ++i) {
    tap("btnNademawari");
    // The former owner stays in the locator until the next room opens, so a name already visited
    // means waiting on.
    until(
        [&] { return OwnerDataLocator::get() && !visited.contains(OwnerDataLocator::get()->id); });
    visited << OwnerDataLocator::get()->id;
    settle();
  }
  // The second room has to come from the list that was fetched for the first.
  EXPECT_EQ(standIn.seen("tamvelo/userData getStrokeable"), 1);
  EXPECT_TRUE(reach<OtherUserRoomScene>()->fromNademawari);
}

TEST_F(WaysJourney, AScreenOpensOnlyOnceItsDataHaveCome) {
  startAs("veteran");
  standIn.fail(500, "medalShop");
  TransitSceneUtil::transitMedalCastleScene();
  EXPECT_TRUE(LoadingIconWithDark::isShowing());
  see("ベビぽむるのお城の取得に失敗しました");
  tap("OK");
  EXPECT_FALSE(LoadingIconWithDark::isShowing());
  // A pushed scene would count here, so 0 shows that the failure opened nothing and 1 below that
  // the data did.
  EXPECT_EQ(Director::numStackScenes(), 0);

  standIn.behave();
  TransitSceneUtil::transitMedalCastleScene();
  until([] { return Director::numStackScenes() == 1; });
  EXPECT_FALSE(LoadingIconWithDark::isShowing());
}

TEST_F(WaysJourney, NewStampsCountAtOnceAndReachTheServerInOneCall) {
  // Earned after he has come in: what is due at the door, the room stamps by itself.
  startAs("novice", {.with = "{'flags': [1, 2, 7]}"});
  player.change("{'flags': [1, 2, 7, 13, 16]}");
  // The flags are set on both sides, so the client knows of them without fetching the record anew.
  for (int flag : {13, 16}) UserData::viewer()->flags.set(flag, true);
  standIn.slow(10, "userData talk");
  auto task = make<StampBeginnerBoardTask2>();
  bool over = false;
  task->start().then(ear.get(), [&] { over = true; });
  // Indexes count from 0: 2 and 5 are the third and sixth stamps, whose flags are checked below.
  EXPECT_EQ(task->stampIndex, (std::vector{2, 5}));
  EXPECT_FALSE(TouchManager::enableTouchArea());
  // The limit of 8 seconds is below the delay of 10, so the stamping must end without waiting for
  // the answer.
  until([&] { return over; }, 8s);
  EXPECT_TRUE(TouchManager::enableTouchArea());
  EXPECT_TRUE(UserData::viewer()->flags.get(FlagId::BEGINNER_CHALLENGE_STAMPED6));
  EXPECT_TRUE(player.hasFlag(FlagId::BEGINNER_CHALLENGE_STAMPED3));
  EXPECT_EQ(standIn.seen("tamvelo/userData talk"), 1);
  pass(30s);

  // What the server hasn't heard of is stamped once more, and told once more.
  UserData::viewer()->flags.set(FlagId::DONE_BEGINNER_CHALLENGE1, true);
  player.change("{'flags': [1, 2, 7, 11, 13, 16, 23, 26]}");
  auto stamp = [&] {
    over = false;
    make<StampBeginnerBoardTask2>()->start().then(ear.get(), [&] { over = true; });
    until([&] { return over; }, 8s);
    // The animation may end before the call does, so the helper also waits until no deed is under
    // way.
    until([] { return !AbstractService::deeds->areUnderWay(); });
  };
  standIn.behave();
  standIn.fail(503, "tamvelo/");
  stamp();
  pass(8s);
  // The server refused the call, so the first stamp has to be due again.
  EXPECT_EQ(BeginnerChallengeHelper::getNeedStampIndexes(), std::vector{0});
  standIn.behave();
  $userData().catchUp();
  driver.run(1);
  stamp();
  EXPECT_TRUE(player.hasFlag(FlagId::BEGINNER_CHALLENGE_STAMPED1));

  // What has reached the server isn't, though no answer came.
  player.change("{'flags': [1, 2, 7, 12]}");
  $userData().catchUp();
  driver.run(1);
  EXPECT_EQ(BeginnerChallengeHelper::getNeedStampIndexes(), std::vector{1});
  // The call takes effect and just its answer is lost, whereas fail above turned it away.
  standIn.drop("userData talk");
  stamp();
  pass(8s);
  EXPECT_TRUE(BeginnerChallengeHelper::getNeedStampIndexes().empty());
}

}  // namespace
