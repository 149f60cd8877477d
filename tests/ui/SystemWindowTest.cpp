/*
 * Walks through the dialogs that ask the player for something: a rating, leave to read messages,
 * notifications, and tracking on a phone. It checks the words shown, the order of callbacks and
 * what is remembered afterwards. The player's flags, settings and banner time live in the viewer's
 * data, which the tests change directly to reach a state and read again after an answer. The phone
 * fixture runs the same set-up under another device name, since some texts and questions depend on
 * the device.
 */
#include "helper/system/ReviewHelper.h"
#include "model/ClientConfig.h"
#include "model/player/ClientStatus.h"
#include "model/player/FlagId.h"
#include "platform/device/Tracking.h"
#include "service/analytics/AppsFlyerUtil.h"
#include "support/Screen.h"
#include "support/StandIn.h"
#include "support/World.h"
#include "ui/ad/HideAdHint.h"
#include "ui/ad/RemoveBannerAdWindow.h"
#include "ui/window/NotificationConfigWin.h"
#include "ui/window/WinAgreeMessageMonitoring.h"
#include "ui/window/WindowAtt.h"

namespace {

struct SystemWindowTest : ScreenTest {
  using ScreenTest::ScreenTest;
  // Lets the screen come to rest after the tap, so the next check or tap meets the dialog that
  // this one opened. Where a test must look sooner, it calls driver.tap itself.
  void tap(const QString& name) {
    driver.tap(name);
    driver.settle();
  }
  World world;
};

TEST_F(SystemWindowTest, LeadsThoseWhoLikeTheGameToTheStore) {
  // Five stars lead to the store and four to the form for opinions, so the button to tap and the
  // address differ.
  for (auto [star, yes, address] :
       {std::tuple("star5", "Playストアで評価する", "https://play.google.com/"),
        {"star4", "ご意見・ご要望を送る", "#/tm/voice"}}) {
    ReviewHelper::showInduceDialog().then(ear.get(), [this] { heard << "gone"; });
    driver.settle();
    tap("評価する");
    EXPECT_TRUE(driver.shows("点数が選ばれていません。"));
    tap("OK");
    // The choice can still be changed: three stars are shown first, then replaced by the star of
    // this round.
    tap("star3");
    EXPECT_TRUE(driver.shows("3点"));
    tap(star);
    tap("評価する");
    // Rating only opens the next question. The callback comes after that one is answered too.
    EXPECT_EQ(taken(), "");
    tap(yes);
    EXPECT_EQ(taken(), "gone");
    EXPECT_TRUE(Device::lastAddress().contains(address)) << star;
  }
  EXPECT_EQ(ClientStatus::instance().lastReviewAppVersion, 149);
}

TEST_F(SystemWindowTest, AsksOnceWhetherMessagesMayBeRead) {
  // The three digits are agreed, isChanged and available(), written as 1 or 0. "001" thus means
  // that nobody agreed and nothing changed, yet the message may be used.
  auto ask = [&](const std::optional<QString>& message, const QString& answer, bool again = false) {
    auto& scene = *Director::runningScene();
    (again ? WinAgreeMessageMonitoring::rechoice(scene)
           : WinAgreeMessageMonitoring::IsAgree(scene, message))
        .then(ear.get(), [this](const AgreeMessageMonitoringResult& result) {
          heard << QStringLiteral("%1%2%3")
                       .arg(result.agreed)
                       .arg(result.isChanged)
                       .arg(result.available());
        });
    driver.settle();
    if (!answer.isEmpty()) tap(answer);
    return taken();
  };
  EXPECT_EQ(ask({}, ""), "001");
  EXPECT_EQ(ask("プレゼントを送ります。よかったら使って下さい！", ""), "001");
  EXPECT_EQ(ask("", "同意しない"), "000");
  EXPECT_EQ(ask("こんにちは", "同意する"), "111");
  // The agreement is put into the flags by hand. From here on the same message raises no question,
  // and the answer counts as agreed but not changed.
  UserData::viewer()->flags.set(FlagId::AGREE_MONITOR_MESSAGE);
  EXPECT_EQ(ask("こんにちは", ""), "101");
  // Choosing again asks in spite of the flag. The refusal is a change, so the middle digit is 1
  // and the others 0.
  EXPECT_EQ(ask({}, "同意しない", /*again=*/true), "010");
}

TEST_F(SystemWindowTest, TurnsNotificationsOn) {
  auto open = [&] {
    auto window = top()->addChild(make<NotificationConfigWin>());
    window->sigClose.add(ear.get(), [this] { heard << "closed"; });
    driver.settle();
  };
  open();
  tap("いいえ");
  EXPECT_EQ(taken(), "closed");
  EXPECT_FALSE(UserData::viewer()->notificationConfig.isEnableNotification());
  StandIn standIn;
  startServices();
  standIn.fail(500);
  open();
  // Runs only a moment instead of settling, to show that the window closes without waiting for the
  // message about the failure.
  driver.tap("受け取る");
  driver.run(0.1);
  EXPECT_EQ(taken(), "closed");
  const NotificationConfig& config = UserData::viewer()->notificationConfig;
  // The choice stays in the viewer's settings although the service answered with an error.
  // Accepting does not turn on the reminder.
  EXPECT_TRUE(config.workEnd && config.makeItemEnd && !config.reminder);
  EXPECT_TRUE(driver.until([&] { return driver.shows("通知の設定に失敗しました"); }));
}

TEST_F(SystemWindowTest, TellsHowLongBannersStayAway) {
  auto window = top()->addChild(make<RemoveBannerAdWindow>());
  EXPECT_TRUE(driver.shows("バナー広告は表示されています"));
  // The text rounds down to whole minutes, so 59 s are 0 minutes. The meter measures against a day
  // and stops at full: 25 hours give 1, and 6 hours 5 minutes give 21900 / 86400, about 0.25.
  for (auto [seconds, text, scale] : {std::tuple(59, "あと 0分 表示されません", 0.0),
                                      {25 * 3600, "あと 25時間 表示されません", 1.0},
                                      {6 * 3600 + 300, "あと 6時間5分 表示されません", 0.25}}) {
    UserData::viewer()->hideBannerExpire = World::now.addSecs(seconds);
    window->refresh();
    EXPECT_TRUE(driver.shows(text)) << text;
    EXPECT_NEAR(window->meter->scaleX(), scale, 0.01);
  }
  EXPECT_TRUE(make<HideAdHint>()->tfText->text().contains("500円"));
}

struct PhoneWindowTest : SystemWindowTest {
  PhoneWindowTest() : SystemWindowTest("iPhone13,2") {}
};

TEST_F(PhoneWindowTest, ExplainsTheSystemsQuestionOnce) {
  EXPECT_FALSE(WindowAtt::isNeedShow());  // this system doesn't ask
  // The system's answer comes at once, inside the call, so no real dialog is needed.
  Tracking::setSystem([](const Tracking::Answer& answer) { answer("authorized"); });
  // Writes events into the same list as the callbacks, which makes their order visible.
  struct Counter : Attribution {
    explicit Counter(QStringList& heard) : heard(heard) {}
    void start(const Account&) override {}
    void trackPurchase(const Purchase&) override {}
    void trackEvent(const QString& name, const QString& json) override { heard << name + json; }
    QStringList& heard;
  };
  Attribution::system = std::make_shared<Counter>(heard);
  AppsFlyerUtil::init("key", "1");
  auto show = [&] {
    WindowAtt::showIfNeed(*top()).then(ear.get(), [this] { heard << "passed"; });
    driver.settle();
  };
  show();
  EXPECT_EQ(taken(), "");
  tap("次へ");
  // The event is sent before the caller goes on, and "{}" is its empty set of details.
  EXPECT_EQ(taken(), "ReqIDFA_authorized{} passed");
  EXPECT_TRUE(ClientConfig::instance().doneChoicePermissionAtt);
  // The choice is remembered, so the second call goes straight on, with no window and no second
  // event.
  show();
  EXPECT_EQ(taken(), "passed");
  EXPECT_TRUE(make<HideAdHint>()->tfText->text().contains("600円"));
}

}  // namespace
