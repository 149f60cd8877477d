/*
 * Plays through certificates as a player meets them: counters rise on the server, the award
 * dialogs appear, rewards and points are collected, and the certificate book is browsed. achieve()
 * sets counters and then performs an ordinary action, whose answer lets the app learn of the
 * award; the dialogs are then shown by the room or by an AwardingScene that has been told to
 * listen. Steps within a test build on each other, because a tap needs the screen that the step
 * before has left open. Failing calls and pictures are staged through standIn before the step that
 * asks for them.
 */
#include "helper/item/ItemInfoUtil.h"
#include "helper/reward/AchiveCertSignal.h"
#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/player/ClientStatus.h"
#include "platform/art/Art.h"
#include "scenes/cert/CertScene.h"
#include "scenes/cert/SpecificCertScene.h"
#include "scenes/kingbonus/ExplainNadeBonusWindow.h"
#include "scenes/select/CommonShowItemScene.h"
#include "scenes/select/MakeItemScene.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "task/ShowCertsTask.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

const Detour toCertBook("certificates", [] { Director::pushScene(make<CertScene>()); });

/// A screen that awards what it hears of.
struct AwardingScene : Scene {
  void initialize() override { addChild(Art::make("common.svg#page")); }
  // Kept apart from initialize() so that a test can have this scene open while an award comes and
  // goes unheard, and attach a listener only later.
  void listen() {
    AchiveCertSignal::instance().add(
        this, [this] { make<ShowCertsTask>()->start().then(this, [this] { ++awards; }); });
  }
  // Rises when a ShowCertsTask has finished, so one run through several certificates counts once.
  int awards = 0;
};

struct CertJourney : Journey {
  /// The server looks for what is achieved after any action.
  void achieve(const QString& counters) {
    // The caller passes just the inner pairs: "'bathSelf': 10" becomes {'own': {'counter':
    // {'bathSelf': 10}}}.
    player.change("{'own': {'counter': {" + counters + "}}}");
    bool answered = false;
    $userData()
        .eat(Master::getItemInfoById(ItemInfoUtil::ITEM_ID_DEFAULT_FOOD).as<ItemInfoFood>())
        .then(&$userData(), [&] { answered = true; });
    // The callback writes to a local variable, so the method has to stay here until the answer has
    // come.
    until([&] { return answered; });
  }
};

TEST_F(CertJourney, AwardsWaitThroughARestartAndBringTheirRewardsAndANewTier) {
  startAs("veteran");
  push<AwardingScene>();
  achieve("'bathSelf': 1000, 'stroked': 1000");
  ClientStatus::instance().achivedCertIds.push_back(9999);  // of a table that is gone
  ClientStatus::instance().save();

  // Nobody listened. The room would, so the next screen is there before it.
  relaunch();
  see("btnStartApp");
  auto scene = push<AwardingScene>();
  scene->listen();
  see("ゲット!");
  see("おふろのたつじん");
  see("みのり、きなこ殿");
  picture("certificate");
  tapUntil("【ごほうび】");
  picture("stamp");
  tap("btnOk");
  see("+12");
  tapUntil("アイテムはメッセージBOXに届いています");
  see("ドーナツ");
  tapUntil("おかしの家");
  picture("recipe");
  tap("btnShowItems");
  reach<MakeItemScene>();
  Director::popScene();
  tap("closeBtn");

  // The 14 points cross a border at 50. The window stops at 50 / 50 to announce the new tier and
  // goes on to 54 / 65 after the OK, so the count began at 40.
  see("+14");
  see("50 / 50");
  see("こものの配置可能数が2個ふえました。");
  picture("new tier");
  tap("btnOk");
  see("54 / 65");
  picture("points");
  tap("btnOk");
  until([&] { return scene->awards == 1; });
  // Certificates leave the list once they are shown. The id that the table doesn't know is neither
  // shown nor removed, and it must not hold up the others.
  EXPECT_EQ(ClientStatus::instance().achivedCertIds, std::vector{9999});
  EXPECT_FALSE(ClientStatus::instance().kingPointChangeValue.isChanged());
  EXPECT_TRUE(TouchManager::enableTouchArea());
  EXPECT_FALSE(Director::disableGlobalTab());
  EXPECT_EQ(player.field("stamps").toArray().last().toInt(), 8);
}

TEST_F(CertJourney, PointsThatComeWhileOthersAreCountedAreCountedNext) {
  startAs("veteran", {.with = "{'hungry': 0}"});
  achieve("'bathSelf': 1000");
  see("ゲット!");
  tapUntil("【ごほうび】");
  tap("btnOk");
  see("キングポイントをゲット");
  // This award arrives while the points window of the first is still open. That window has to
  // close before the second certificate is shown, and the tier bonus comes at the end.
  achieve("'stroked': 1000");
  tap("btnOk");
  seeNo("キングポイントをゲット");
  tapUntil("おかしの家");
  tap("closeBtn");
  see("キングボーナスをゲット");
}

TEST_F(CertJourney, AJobIsShownAloneAndAMissingPictureIsTold) {
  startAs("novice", {.with = "{'hungry': 10}"});
  auto scene = push<AwardingScene>();
  scene->listen();
  standIn.fail(404, "cert/no3.svg");
  // This change needs no action of its own: the one meal in achieve() lets the server find both
  // the job and the bath certificate.
  player.change("{'workRanks': {'1': {'count': 10}}}");
  achieve("'bathSelf': 10");
  see("ピカピカのぽむるの賞状を入手しましたが、賞状画像の取得に失敗しました。");
  tap("OK");
  tapUntil("こびとのくつやさん");
  picture("job");
  tap("closeBtn");
  see("+2");
  tap("btnOk");
  until([&] { return scene->awards == 1; });
  EXPECT_TRUE(ClientStatus::instance().achivedCertIds.empty());
}

TEST_F(CertJourney, TheBookHasThreeTabsAndTellsOfKingPoints) {
  startAs("veteran");
  push<CertScene>();
  see("残り");
  picture("unachieved");
  // Looked up anew at each use, so that no check rests on a list from before a scene change.
  auto list = [] { return UI::findViewById<UIList>("list"); };
  list()->setScrollPositionY(300);
  tap("ショップめぐり");
  see("入手条件: ");
  picture("detail");
  // Read back instead of taken as 300, since the check is only that the place is the same after
  // the visit to another scene.
  double scrolled = list()->scrollPositionY();
  tap("btnDetail");
  reach<CommonShowItemScene>();
  Director::popScene();
  reach<CertScene>();
  tap(beside("入手条件: ", "closeBtn"));
  EXPECT_EQ(list()->scrollPositionY(), scrolled);
  tap("btnNext");
  see("2 / 2");
  push<AwardingScene>();
  Director::popScene();
  reach<CertScene>();
  see("2 / 2");

  tap("tabAchieved");
  picture("categories", {{Flaw::SpillingText, "category_list"}});
  tap("期間限定");
  see("期間限定の賞状はまだ1枚も達成していません。");
  tap("OK");
  tap("お世話");
  see("btnReturn");
  picture("achieved");
  tap("なでなでめいじん");
  see("みのり、きなこ殿");
  picture("once more");
  EXPECT_FALSE(shows("ゲット!"));
  tapAt({400, 300});
  seeNo("みのり、きなこ殿");
  tap("btnReturn");
  tap("tabKiroku");
  see("1200回");
  picture("records");

  tap("btnKingPoint");
  picture("king points");
  tap("btnStatus");
  see("現在の状態");
  // How many dialogs the status takes isn't fixed here. Settling after each OK keeps the condition
  // from seeing one that is just closing.
  while (Director::isShowingTamveloDialog()) {
    tap("OK");
    settle();
  }
  tap("btnBonusList");
  picture("tiers");
  tap("btnClose");
  seeNo("キングボーナス一覧");
  tap("hatena");
  picture("help");
  standIn.behave();  // counts its calls anew
  tap("btnKingPointCert");
  reach<SpecificCertScene>();
  see("残り");
  picture("with points");
  EXPECT_EQ(standIn.seen("/cdn/cert_icon/shop.png"), 0) << "it's on the device";
  tap("closeBtn");
  tap("btnClose");
  seeNo("キングポイントとは？");
  tap("btnClose");
  seeNo("いまのポイント");
  see("1200回");

  ExplainNadeBonusWindow::show(Director::topLayerSprite());
  picture("miles");
}

TEST_F(CertJourney, TheBookWorksWithoutTheCounters) {
  startAs("novice");
  // Set before the scene is pushed, because the book asks for the counters as it opens.
  // Certificates are still listed then, but without the remaining counts, and the records tab
  // stays empty.
  standIn.fail(500, "getCounter");
  push<CertScene>();
  see("記録の取得に失敗しました。");
  tap("OK");
  see("もりもりたべた");
  EXPECT_FALSE(shows("残り29回"));
  tap("tabKiroku");
  seeNo("もりもりたべた");
  EXPECT_FALSE(shows("なでた回数"));
}

}  // namespace
