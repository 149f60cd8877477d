#include "app/Main.h"
#include "async/Futures.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/ad/banner/BlankBanner.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "quorbi/Quorbi.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/home/MyRoomLoadingScene.h"
#include "scenes/title/BootLoadingScene.h"
#include "service/DateService.h"
#include "service/MasterService.h"
#include "service/UserDataService.h"
#include "support/LinkTest.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/display/TouchButton.h"

namespace {

/// The least screen: a button for a slow call, a locked one, and a clock of its own.
class BareScreen : public Scene {
 public:
  // Turns true when the slow call has come back to this screen.
  bool isAnswered = false;

 protected:
  void initialize() override {
    addChild(Art::make("common.svg#page"))->setName("page");
    // The same art as the other button, so that the brightness of the two can be compared.
    addButton("btnLocked", 400)->setEnabled(false);
    addButton("btnWait", 100)->sigTouch.add(this, [this] {
      // Three seconds leave time to look at the darkened screen and to tap again.
      HandleFutureUtil::syncNormal(Futures::delayed(3)).then(this, [this] { isAnswered = true; });
    });
    setUpdateFunc([] {});
  }

 private:
  Ref<TouchButton> addButton(const QString& name, double x) {
    auto button = make<TouchButton>(Art::make("common.svg#buttonBlue", {190, 72}));
    button->setName(name);
    button->setPosition(x, 400);
    return addChild(button);
  }
};

/// What the game does around whatever screen it shows.
struct AroundScreensTest : testing::Test {
  Driver driver;
  StandIn standIn;

  // Clears the stage first, so that calling it again within a test acts as a restart. What was
  // saved before is then met by a new game.
  Ref<BareScreen> start() {
    Stage::get().removeAllChildren();
    auto game = make<Main>();
    // Set before the game goes on the stage, so that it opens this screen and not its usual first
    // one.
    game->firstScene = &classOf<BareScreen>();
    Stage::get().addChild(game);
    driver.settle();
    return Director::runningScene().as<BareScreen>();
  }
  // Waits for a screen of that type to be the running one, as the change may take a few frames.
  template <class T>
  bool reaches() {
    return driver.until([] { return bool(Director::runningScene().as<T>()); }, 1);
  }
  bool succeeds(const AnyFuture& call) {
    // Shared with the callback, which may still run after the wait was given up and this function
    // has returned.
    auto isDone = std::make_shared<bool>();
    call.then(&Stage::get(), [isDone] { *isDone = true; });
    return driver.until([&] { return *isDone; });
  }
  /// How bright the middle of it is, from 0 to 255.
  int light(const QString& name) {
    // Cut to the stage of 854 by 640, because a part that hangs over the edge has no pixels in the
    // picture.
    QRectF place = driver.get(name)->boundsIn(Stage::get()) & QRectF(0, 0, 854, 640);
    // Leaves out the rim: of a button of 190 by 72, the inner 150 by 48 remain.
    QImage part = driver.picture().copy(place.adjusted(20, 12, -20, -12).toRect());
    // Smooth scaling down to one pixel averages the area; otherwise a single spot, perhaps on a
    // letter, would decide.
    return qGray(part.scaled(1, 1, Qt::IgnoreAspectRatio, Qt::SmoothTransformation).pixel(0, 0));
  }
};

TEST_F(AroundScreensTest, ScreensArePushedPoppedAndReplacedAndACoveredOneStandsStill) {
  auto first = start();
  double before = first->updateTime();
  Director::pushScene(make<BareScreen>());
  driver.run(5);
  // The count covers the screens underneath, without the running one.
  EXPECT_EQ(Director::numStackScenes(), 1);
  Director::popScene();
  driver.run(1);
  EXPECT_EQ(Director::runningScene().get(), first.get());
  // Five seconds covered and one in front moved its clock by about 1, not 6.
  EXPECT_NEAR(first->updateTime(), before + 1, 0.2);

  Director::pushScene(make<BareScreen>());
  driver.run(0.1);
  Director::replaceScene(make<BareScreen>());
  driver.run(0.1);
  // One screen lay underneath before the replacement, so 0 shows that replaceScene drops the
  // covered ones as well.
  EXPECT_EQ(Director::numStackScenes(), 0);
}

TEST_F(AroundScreensTest, ButtonsDarkenUnderTheFingerAndASlowCallDarkensTheScreen) {
  auto screen = start();
  // Measured before anything is touched; the later checks compare with these two, so they don't
  // depend on the colours of the art.
  int bright = light("btnWait"), page = light("page");
  EXPECT_LT(light("btnLocked"), bright * 0.7);
  driver.press(driver.get("btnWait")->boundsIn(Stage::get()).center());
  EXPECT_LT(light("btnWait"), bright * 0.9);
  // The finger slides off before it lifts, so this is no tap. Otherwise the slow call would start
  // and the button would not be bright again.
  driver.moveTo({400, 250});
  driver.release();
  driver.run(0.1);
  EXPECT_EQ(light("btnWait"), bright);

  driver.tap("btnWait");
  driver.run(1);
  EXPECT_LT(light("page"), page * 0.8);
  driver.tap("btnWait");  // would keep it dark for three seconds more
  ASSERT_TRUE(driver.until([&] { return screen->isAnswered; }, 5));
  // This is about 3.5 seconds after the first tap. Had the second tap counted, its call would run
  // until about 4 and the icon would still show.
  driver.run(0.5);
  EXPECT_FALSE(LoadingIconWithDark::isShowing());
}

TEST_F(AroundScreensTest, TheNavigationBarLeadsBetweenPlacesAndMakesRoomForABanner) {
  UserData::viewer()->flags.set(FlagId::COMPLETE_OPENING_TUTORIAL);
  start();
  // The button's height without a banner, to which it has to return in places that have none.
  double home = driver.get("btnHome")->y();
  AdBannerManager::instance().showSpecificBanner(make<BlankBanner>());
  driver.run(0.1);
  EXPECT_NE(driver.get("btnHome")->y(), home);
  for (auto [button, title] : {std::pair("btnShop", "クラゲ空港"), {"btnFriend", "ともだち"}}) {
    driver.tap(button);
    driver.run(0.1);
    EXPECT_TRUE(driver.shows(title));
    EXPECT_EQ(driver.get("btnHome")->y(), home) << "these places have no banner";
  }
  driver.tap("btnEtc");
  ASSERT_TRUE(reaches<EtcScene>());
  driver.run(0.1);
  driver.tap("btnHome");
  // Home is reached through its loading screen, so that is the one to wait for.
  EXPECT_TRUE(reaches<MyRoomLoadingScene>());
}

TEST_F(AroundScreensTest, EscapeAsksAndAReturnAfterHalfAnHourBeginsAnew) {
  start();
  driver.key(Qt::Key_Escape);
  ASSERT_TRUE(driver.until([this] { return driver.shows("アプリを終了しますか？"); }, 1));
  driver.settle();
  driver.tap("キャンセル");
  driver.settle();
  EXPECT_FALSE(driver.shows("アプリを終了しますか？"));

  // With a message already open, Escape must still ask, and cancelling must leave the message
  // there to be closed by its own button.
  TamveloDialog::showAlert("", "おしらせ");
  driver.settle();
  driver.key(Qt::Key_Escape);
  driver.settle();
  driver.tap("キャンセル");  // it lies above the message
  driver.settle();
  driver.tap("btnOk");
  driver.settle();
  EXPECT_FALSE(driver.shows("おしらせ"));

  // Away for five seconds by the driver's time, far less than half an hour.
  auto leaveAndReturn = [this] {
    driver.setActive(false);
    driver.run(5);
    driver.setActive(true);
    driver.run(0.1);
  };
  AdBannerManager::instance().showSpecificBanner(make<BlankBanner>());
  leaveAndReturn();
  EXPECT_TRUE(Director::runningScene().as<BareScreen>());
  // The half hour comes from moving the clock while the game is still in front. The short absence
  // after it is what makes the game notice.
  Clock::setDate(Clock::date().addSecs(30 * 60));
  leaveAndReturn();
  EXPECT_TRUE(reaches<BootLoadingScene>());
  // Although a banner was up before, the boot screen is not shifted.
  EXPECT_EQ(Director::offset().y(), 0);
}

TEST_F(AroundScreensTest, TheRecordIsThereAfterARestartAndTheTablesAreNotFetchedAgain) {
  // Tables, date and connection load side by side, but the player's record is asked for only when
  // all three have succeeded.
  auto signIn = [this] {
    start();
    return succeeds(Futures::parallel($master().syncMaster(), $date().syncDate(),
                                      Quorbi::current()->connect())) &&
           succeeds($userData().getSelf());
  };
  ASSERT_TRUE(signIn());
  EXPECT_EQ(UserData::viewer()->hungry, 15);
  // Eating and stroking happen in the first run alone. The 45 found after the restart, against 15
  // here, must therefore come from the saved record.
  ASSERT_TRUE(succeeds($userData().eat(Master::getItemInfoById(0).as<ItemInfoFood>())));
  ASSERT_TRUE(succeeds($userData().stroke()));
  driver.settle();

  standIn.behave();
  ASSERT_TRUE(signIn());
  EXPECT_EQ(UserData::viewer()->hungry, 45);
  EXPECT_EQ(UserData::viewer()->level, 2);
  EXPECT_EQ(standIn.seen("tamvelo/master GET"), 1);
  const Versions& now = *Master::versions();
  // A call for a single table carries its name and version. None is seen for these two, though the
  // master call itself is seen once: tables whose version is unchanged are kept.
  for (auto [table, version] :
       {std::pair("miniMaster", now.miniMasterVersion), {"itemInfo2", now.itemInfoVersion}}) {
    QString call = QStringLiteral("tamvelo/master GET %1/%2").arg(table).arg(version);
    EXPECT_EQ(standIn.seen(call), 0) << table;
  }
}

}  // namespace
