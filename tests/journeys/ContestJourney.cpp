/*
 * Takes part in the monthly photo contest: posting and deleting a photo, liking another's,
 * appraising ten for a bonus, and coming in through the reminder, the news or a link. The tests
 * act on the screens and then use ask() to compare the outcome with what the server holds. Several
 * depend on the clock, so they start at a chosen date and skip over midnight to see a rule or a
 * page change. The last test needs no running journey and checks how the items in a photo are
 * listed.
 */
#include <QJsonArray>

#include "model/player/ClientStatus.h"
#include "scenes/anniv10th/Anniv10thTopScene.h"
#include "scenes/contest/ContestDetailScene.h"
#include "scenes/contest/PreviewPhotoScene.h"
#include "scenes/contest/RoomContestHelper.h"
#include "scenes/contest/RoomContestTopScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "support/Site.h"
#include "ui/InfomationWindow.h"
#include "ui/popup/PhotoBonusPopup.h"
#include "ui/popup/PopupManager.h"
#include "util/TransitSceneUtil.h"
#include "zel/time/GameClock.h"

namespace {

const Detour toContest("contest", [] { TransitSceneUtil::transitContestTopScene(); });
const Detour toAppraisal("appraisal", TransitSceneUtil::pushContestRandomWatchScene);

struct ContestJourney : Journey {
  void openTop() {
    TransitSceneUtil::transitContestTopScene();
    reach<RoomContestTopScene>();
  }
  // Returns only when the text is gone, so that the caller's next tap can't land on the window.
  void dismiss(const char* text) {
    see(text);
    pass(1s);
    tapAt({480, 20});
    seeNo(text);
  }
  // Goes to the server past the screens, so a check doesn't rest on what the app itself remembers.
  // An answer that is no array reads as an empty one.
  QJsonArray ask(const QString& call, const QString& parameters) {
    return player.call("tamvelo/roomContest " + call, parameters).toArray();
  }
};

TEST_F(ContestJourney, APhotoIsPostedFoundAndDeleted) {
  startAs("veteran");
  tap("btnCamera");
  tap("btnContest");
  picture("title");
  tap("次へ");
  see("タイトルが入力されていません。");
  tap("OK");
  tap("タイトルを入力してください");
  type("ひるねのへや\n");
  tap("hideName");
  tap("次へ");
  see("匿名で投稿する");
  picture("confirm");
  standIn.drop("roomPhoto", 3);  // the server has it, and isn't to take it twice
  tap("btnNext");
  see("投稿しました！");
  standIn.behave();
  picture("posted");
  tap("シェアする");
  see("『ひるねのへや』を投稿しました");
  tap("closeBtn");
  tap("btnOk");
  reach<MyRoomScene>();
  // One photo, although the answers to the upload were dropped: the repeated calls have to count
  // as the same post.
  EXPECT_EQ(ask("getPhotos", "[null, -1]").size(), 1);

  openTop();
  see("2025/6/1 〜 6/30");
  picture("top");
  tap("ランキング");
  see("1位 ");
  picture("ranking");
  tap("新着");
  see("投稿者: 匿名さん");
  tap("btnNext");
  see("26 〜 50通め");
  see("投稿はありません");
  // A page spans 25 posts. The second one is empty, so there is nothing further to turn to.
  EXPECT_FALSE(canTap("btnNext"));
  tap("closeBtn");

  tap("自分の投稿");
  see("総いいね数");
  tap("ひるねのへや");
  picture("own photo");
  // One's own photo can be neither liked nor followed to its room.
  EXPECT_FALSE(shows("btnFavo") || canTap("btnGoRoom"));
  tap("投稿を削除");
  tap("はい");
  reach<RoomContestTopScene>();
  EXPECT_EQ(ask("getPhotos", "[null, -1]").size(), 0);
}

TEST_F(ContestJourney, AnothersPhotoIsLikedAndLookedInto) {
  startAs("veteran");
  openTop();
  standIn.fail(500, "getRanking");
  tap("ランキング");
  tap("OK");
  see("投稿を読み込めませんでした");
  EXPECT_FALSE(shows("error"));
  picture("failed");
  standIn.behave();
  tap("もう一度");
  tap("総合");
  tap("1位 やねうらのひだまり");
  tap("photo");
  reach<PreviewPhotoScene>();
  picture("preview");
  tapAt({480, 320});
  picture("detail");
  tap("いいね！");
  see("いいね済み");
  tap("アイテムを見る");
  see("ちよの投稿で使われているアイテム");
  tap("closeBtn");
  tap("もどる");
  see("1位 やねうらのひだまり");
  see("41");
  tap("closeBtn");
  tap("いいねした投稿");
  see("やねうらのひだまり");
  tap("closeBtn");

  tap("もらえる賞状");
  see("おへやフォトコンテストの賞状一覧");
  tap("closeBtn");
  tap("投稿のしかた");
  picture("how to post");
  dismiss("写真をとろう");
  tap("コンテストとは");
  picture("help");
  dismiss("くわしいきまり");
  tap("btnClose");

  tap("btnEtc");
  drag("履歴", {0, -400}, 1s);
  tap("終了したお部屋コンテスト");
  picture("past contests");
  tap("はじめてのフォトコンテスト");
  picture("past top");
  tap("最終ランキング");
  tap("1位 おかしの国へようこそ");
  reach<ContestDetailScene>();
  EXPECT_FALSE(shows("btnFavo"));
  // The first two buttons bear the same text, so without settling the second tap could hit the one
  // that is just leaving.
  for (const char* button : {"もどる", "もどる", "btnClose"}) {
    tap(button);
    settle();
  }
  see("2019/4/1 〜");
}

TEST_F(ContestJourney, TenAreAppraisedForTheBonusWhateverFails) {
  startAs("veteran");
  ClientStatus::instance().cancelPhotoBonusPopupDate = {};
  EXPECT_TRUE(RoomContestHelper::isNeedShowPopup());
  // Read before the appraisal, because the bonus is checked as a difference of 500.
  qint64 tolmi = player.number("tolmi");
  standIn.fail(404, "contest/sora.jpg");
  openTop();
  tap("投稿を評価する");
  picture("explanation");
  dismiss("ボーナスをもらおう");

  int likes = 0, broken = 0;
  for (int n = 1; n <= 10; ++n) {
    see(QString("%1 / 10").arg(n));
    until([&] { return canTap("btnSkip"); });
    if (n == 2) picture("appraising");
    // Likes are gathered and sent after the tenth answer, so the failure is armed only now.
    if (n == 10) standIn.fail(500, "likePhotos");
    broken += !canTap("btnFavo");
    // Even numbers are liked, which makes five of ten. Should the photo with the missing picture
    // come at an even place, it can only be skipped and four remain; the likes are therefore
    // counted and not assumed.
    bool likesIt = n % 2 == 0 && canTap("btnFavo");
    likes += likesIt;
    tap(likesIt ? "btnFavo" : "btnSkip");
  }
  EXPECT_EQ(broken, 1);
  tap("OK");
  standIn.behave();
  // Sends the answers again. The total asked for below still includes a like given to the tenth
  // photo before the failure.
  tap("btnSkip");
  see("評価ありがとう");
  picture("appraised");
  EXPECT_EQ(player.number("tolmi"), tolmi + 500);
  EXPECT_EQ(ask("getLikePhotos", "[0, 25]").size(), likes);
  tap("btnOk");
  see("本日のボーナスは入手済みです");
  EXPECT_FALSE(canTap("btnRandom") || RoomContestHelper::isNeedShowPopup());
}

TEST_F(ContestJourney, RankingAndAppraisalOpenOnTheThirdDay) {
  startAs("veteran", {.date = "2025-06-02 23:50"});
  EXPECT_FALSE(RoomContestHelper::isNeedShowPopup());
  push<RoomContestTopScene>();
  tap("ランキング");
  see("コンテスト1日め・2日めはランキングを見ることはできません。");
  tap("OK");
  tap("投稿を評価する");
  dismiss("評価できません");

  // From 23:50 on the 2nd this leads to 00:01 on the 3rd, the first day on which both are open.
  skip(11min);
  EXPECT_TRUE(RoomContestHelper::isNeedShowPopup());
  // Putting the reminder off silences it for now, although the appraisal itself stays open.
  ClientStatus::instance().cancelPhotoBonusPopupDate = GameClock::now();
  EXPECT_FALSE(RoomContestHelper::isNeedShowPopup());
  tap("投稿を評価する");
  dismiss("ボーナスをもらおう");
  tap("btnFavo");
  tap("closeBtn");
  tap("はい");
  reach<RoomContestTopScene>();
  // One photo was liked before leaving, but an appraisal broken off sends nothing.
  EXPECT_EQ(ask("getLikePhotos", "[0, 25]").size(), 0);
}

TEST_F(ContestJourney, ThePageGoesOnWithTheNextMonth) {
  startAs("veteran", {.date = "2025-06-30 23:55"});
  openTop();
  see("2025/6/1 〜 6/30");
  // It is now 00:01 on July 1, while the page was opened in June. The tap on the ranking is
  // answered with a notice, and after its OK the page shows July.
  skip(6min);
  tap("ランキング");
  tap("OK");
  see("2025/7/1 〜 7/31");
}

TEST_F(ContestJourney, TheReminderTheNewsAndALinkLeadIn) {
  startAs("veteran");
  ClientStatus::instance().cancelPhotoBonusPopupDate = {};
  PopupManager::addPopup(make<PhotoBonusPopup>());
  PopupManager::showNextPopup();
  tap("評価する");
  dismiss("ボーナスをもらおう");
  tap("closeBtn");
  tap("はい");
  reach<MyRoomScene>();

  InfomationWindow::show();
  settle();
  for (int i = 0; i < 5; ++i) dragNative({400, 560}, {400, 60});
  // Its last link is the anniversary's.
  for (double y = 620; y > 300 && !Director::getScene<Anniv10thTopScene>(); y -= 12) {
    // The link's height isn't known, so the screen is probed upwards from 620 in steps of 12 until
    // the scene opens. A drag that ends where it began serves as the tap.
    Driver::dragNative({200, y}, {200, y});
    pass(0.2s);
  }
  reach<Anniv10thTopScene>();
  tap("closeBtn");
  reach<MyRoomScene>();

  standIn.slow(25, "contest/yui.jpg");
  for (const QJsonValue& photo :
       player.call("tamvelo/roomContest getRanking", "[-1, 'all', 0, 9]").toArray()) {
    if (photo["userId"] == "yui")
      RoomContestHelper::showPhotoKeyString = photo["keyString"].toString();
  }
  // The photo's key has to be in showPhotoKeyString before this call, which is how a link into the
  // contest is imitated.
  TransitSceneUtil::pushContestDetailSceneIfNeed();
  see("ほしを見るへや");
  see("failure", 22s);
  tap("btnGoRoom");
  reach<OtherUserRoomScene>();
}

TEST(ContestPhoto, ListsEachDecorationOnceForItsPartOfTheRoom) {
  auto photo = make<RoomPhoto>();
  photo->equipments =
      Equipments{.cdId = 9, .clothesId = 1, .wallId = 2, .floorId = 3, .objId = 4, .tableId = 4};
  photo->decoLayout = DecoLayout{.overWallPlacements = {{7}},
                                 .smallObjBehindObjPlacements = {{5}, {6}},
                                 .smallObjFrontPlacements = {{6}},
                                 .ceilingPlacements = {{7}, {7}}};
  // The cd, 9, is left out, and 4 stands twice as object and table. The two 7s on the ceiling
  // become one, but the wall's 7 is listed for itself. Small objects count as one part with the
  // front first, so the 6 from behind isn't repeated and only 5 follows.
  EXPECT_EQ(ContestDetailScene::placedItemsOf(*photo), (std::vector{1, 2, 3, 4, 4, 7, 7, 6, 5}));
}

}  // namespace
