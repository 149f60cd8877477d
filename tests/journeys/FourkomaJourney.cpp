/*
 * Reads the four-panel comic, shares it or a photo through mixi, and collects the bonuses for
 * both. The tests compare `kmoney` before and after, since each bonus may be paid only once even
 * when answers are late or lost. The comic's last page offers the bonus and brings the ad, so the
 * tests first go there with `readToTheEnd()`.
 */
#include "async/Futures.h"
#include "async/HttpResult.h"
#include "model/player/UserData.h"
#include "platform/display/Pixels.h"
#include "platform/stage/Stage.h"
#include "scenes/etc/share/ShareScene.h"
#include "scenes/fourkoma/FourkomaScene.h"
#include "scenes/home/MyRoomScene.h"
#include "service/FourkomaService.h"
#include "service/UserDataService.h"
#include "support/Detour.h"
#include "support/Journey.h"

namespace {

const Detour toComic("comic", [] { Director::pushScene(make<FourkomaScene>()); });

struct FourkomaJourney : Journey {
  void readToTheEnd() {
    // Marks the ad as shown before the scene opens, so that it doesn't cover the last page.
    FourkomaScene::alreadyShowAd = true;
    push<FourkomaScene>();
    for (const char* page : {"2 / 4", "3 / 4", "4 / 4"}) {
      tap("btnNext");
      see(page);
    }
  }

  void linkMixiAndPost() {
    tap("btnMixi");
    tap("OK");
    until([] { return Device::lastAddress().contains("/auth/mixi"); });
    // The game is in the background while the browser's form is sent. It must be answered before
    // the return, which makes the game go on with the post.
    Stage::get().setInFront(false);
    auto reply = Futures::urlRequest2(HttpRequest::form(Device::lastAddress(), {{"id", "pomu"}}));
    until([&] { return reply.core()->isCompleted(); });
    Stage::get().setInFront(true);
  }
};

TEST_F(FourkomaJourney, TurnsItsPagesPaysOnceAndIsShared) {
  startAs("veteran");
  int kmoney = UserData::viewer()->kmoney;
  readToTheEnd();
  picture("last_page");
  tap("btnGetBonus");
  picture("bonus");
  tap("btnOk");
  tap("btnGetBonus");
  picture("bonus_had");
  tap("btnOk");
  EXPECT_EQ(UserData::viewer()->kmoney, kmoney + 1);
  tap("btnPrev");
  picture("third_page");
  EXPECT_FALSE(shows("btnGetBonus"));
  tap("btnNext");

  tap("btnShare");
  auto strip = reach<ShareScene>()->data["bitmap_data"].toObject<Pixels>();
  picture("share");
  EXPECT_EQ(strip->height(), 1110);
  // Panels follow each other every 235 pixels from y 45, so the fourth starts at 45 + 705 = 750.
  // The pixel tested is at (155, 974).
  EXPECT_NE(strip->pixel(7 + 148, 45 + 3 * 235 + 224), 0xFFFFFFFF);  // the last panel's frame
  linkMixiAndPost();
  tap("btnOk");
  // One for reading and one for sharing. The second share below completes without a bonus.
  EXPECT_EQ(UserData::viewer()->kmoney, kmoney + 2);
  tap("btnMixi");
  see("シェアが完了しました");
  tap("closeBtn");
  reach<FourkomaScene>();
  EXPECT_TRUE(strip->isFreed());
}

TEST_F(FourkomaJourney, TheAdComesOnlyAfterAMomentOnTheLastPage) {
  startAs("veteran");
  for (bool stays : {false, true}) {
    readToTheEnd();
    // Only set now, as `readToTheEnd()` has just suppressed the ad. Going back a page and forward
    // again arrives anew, and leaving within the second must keep the ad from coming.
    FourkomaScene::alreadyShowAd = false;
    tap("btnPrev");
    tap("btnNext");
    if (!stays) Director::popScene();
    pass(1s);
    EXPECT_EQ(FourkomaScene::alreadyShowAd, stays);
  }
}

TEST_F(FourkomaJourney, APhotoIsSharedWhateverComicWasRead) {
  startAs("veteran");
  int kmoney = UserData::viewer()->kmoney;
  push(make<ShareScene>(),
       ValueMap{{"message", "おへや"}, {"bitmap_data", make<Pixels>(8, 8)}, {"imgShare", true}});
  linkMixiAndPost();
  tap("btnOk");
  EXPECT_EQ(UserData::viewer()->kmoney, kmoney + 1);

  $fourkoma().getFourkoma();
  settle();
  // Enough time for a new bonus, once the login has been renewed.
  skip(50h);
  $userData().refreshFriendIds();  // which renews the login
  settle();
  for (const char* outcome : {"ボーナスをゲット", "シェアが完了しました"}) {
    // The share itself is counted though its answers are lost, so the game has to repeat it
    // without being paid twice: the first round brings the bonus, the second only the
    // confirmation.
    standIn.drop("fourkoma share", 3);  // only the answer gets lost
    tap("btnMixi");
    see(outcome);
    standIn.behave();
    if (shows("btnOk")) tap("btnOk");
    pass(1s);
  }
  EXPECT_EQ(UserData::viewer()->kmoney, kmoney + 2);
}

TEST_F(FourkomaJourney, TellsOfWhatFails) {
  startAs("veteran");
  standIn.talkNonsense("get_fourkoma");
  push<FourkomaScene>();
  see("4コママンガの取得に失敗しました");
  tap("OK");
  reach<MyRoomScene>();

  standIn.behave();
  standIn.talkNonsense("/pc/4.gif");
  readToTheEnd();
  see("読み込めませんでした");
  picture("failed_panel");
  tap("btnShare");
  settle();
  // With a panel missing there is no strip to share, so the comic must stay in front.
  reach<FourkomaScene>();
  standIn.fail(503, "fourkoma getBonus");
  tap("btnGetBonus");
  see("ボーナスの取得に失敗しました");
  tap("OK");
  standIn.behave();
  standIn.slow(25, "fourkoma getBonus");
  int kmoney = UserData::viewer()->kmoney;
  tap("btnGetBonus");
  // The late answer still has to arrive and pay exactly one.
  see("btnOk", 60s);
  tap("btnOk");
  EXPECT_EQ(UserData::viewer()->kmoney, kmoney + 1);
}

}  // namespace
