/*
 * Walks through the other menu and the pages it opens as a player would, tapping labels and button
 * names. What it then checks is the screen, the state inside the running game, such as
 * `UserData::viewer()`, and the record behind `player`, which shows what has really been sent.
 * Failures and delays are arranged on `standIn` and last until `behave()`, so a step that must
 * succeed has to come after it. Saved state is checked by a restart, and another device is a fresh
 * `Files` root followed by `relaunch()`.
 */
#include <QTemporaryDir>
#include <QUrlQuery>

#include "async/Futures.h"
#include "async/HttpResult.h"
#include "helper/item/ItemInfoUtil.h"
#include "helper/system/AppTerminater.h"
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/player/ChangeValues.h"
#include "model/player/ClientStatus.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "platform/device/DesktopPhone.h"
#include "platform/display/Quality.h"
#include "platform/files/Files.h"
#include "platform/stage/Stage.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/etc/GiftCodeScene.h"
#include "scenes/etc/HelpScene.h"
#include "scenes/etc/account/ConnectSnsScene.h"
#include "scenes/etc/account/QuorbiLoginScene2.h"
#include "scenes/etc/names/InputNameScene.h"
#include "scenes/etc/settings/ClientConfigScene.h"
#include "scenes/etc/share/InviteScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/opening/OpeningScene.h"
#include "scenes/recruit/RecruitHelper.h"
#include "scenes/title/BootLoadingScene.h"
#include "service/UserDataService.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "ui/GlobalTab.h"
#include "util/InitialNameHelper.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/display/text/FontNames.h"
#include "zel/sound/XSoundManager.h"

namespace {

// The menu replaces the running scene, while the three pages below are pushed on top of it, so
// that closing them uncovers what was there.
const Detour toOtherMenu("other menu", [] { Director::replaceScene(make<EtcScene>()); });
const Detour toInvitation("invitation", [] { Director::pushScene(make<InviteScene>()); });
const Detour toSettings("settings", [] { Director::pushScene(make<ClientConfigScene>()); });
const Detour toAccount("account", [] { Director::pushScene(make<ConnectSnsScene>()); });

struct EtcJourney : Journey {
  void openMenu() {
    tap("btnEtc");
    reach<EtcScene>();
    settle();
  }

  /// Scrolls to it first, down and else up.
  void choose(const QString& row, Line line = Line::current()) {
    // Lets the menu come to rest before a row's position is measured, since a place read while it
    // still moves would make the tap miss.
    pass(0.4s);
    settle();
    // Being shown isn't enough: the row must also lie strictly between y 110 and 620, so one at
    // exactly 620 is scrolled further in before it is tapped.
    auto isClear = [&] {
      return shows(row) && canTap(row) && placeOf(row).y() > 110 && placeOf(row).y() < 620;
    };
    // The first 8 drags go from y 340 to 150 and the other 12 from 340 to 530. So 8 of those undo
    // the way down, and 4 are left for a menu that was already scrolled. A row in the clear costs
    // no drag. If 20 don't find it, the loop just ends and the tap below reports the failure at
    // the caller's line.
    for (int i = 0; i < 20 && !isClear(); ++i) {
      driver.drag({400, 340}, {400, i < 8 ? 150. : 530.}, 0.8);
      settle();
    }
    tap(row, line);
    pass(0.5s);
  }

  // The tap gives the box the focus for the typing, and the newline ends the entry.
  void fill(const QString& box, const QString& text) {
    tap(box);
    type(text + "\n");
    settle();
  }

  // Waits for a message and dismisses it with OK. The caller's line is handed on to both steps, so
  // a message that fails to come is reported where the test expected it.
  void read(const QString& message, Line line = Line::current()) {
    see(message, Patience, line);
    tap("OK", line);
  }

  /// Taps what leads to the browser, fills the page's form if there is anything to, and comes back.
  void viaBrowser(const QString& button, const HttpHeaders& fields) {
    // Taken before the tap, because a changed address is the only sign that the browser was
    // opened. A button leading to the same address twice in a row would leave the wait below
    // unfulfilled.
    QString before = Device::lastAddress();
    tap(button);
    until([&] { return Device::lastAddress() != before; });
    // The game is in the background while the browser is in front. The loading icon must be hidden
    // for that time and be there again on return, when the game finds out how it went.
    driver.setActive(false);
    EXPECT_FALSE(LoadingIconWithDark::isShowing());
    // No fields means that the player comes back without having filled in anything, which the game
    // has to report as a failed login.
    if (!fields.empty()) {
      auto reply = Futures::urlRequest2(HttpRequest::form(Device::lastAddress(), fields));
      // The form must be answered before the game comes to the front, or it would ask for the
      // outcome too early.
      until([&] { return reply.core()->isCompleted(); });
    }
    driver.setActive(true);
    EXPECT_TRUE(LoadingIconWithDark::isShowing());
  }

  /// The phone's owner answers each of its questions with `answer`.
  void playAs(DesktopPhone::System system) {
    // The reply is put off with `later()`, so it doesn't arrive inside the call that asks.
    // `answer` is read through `this` at the moment of replying, so changing the field also
    // affects a phone that is already installed.
    DesktopPhone::install(system, [this](auto&, auto&, auto&, const auto& reply) {
      Futures::later().then(app(), [=, this] { reply(answer); });
    });
  }
  // In the tests below 0 lets a request through, and 1 makes the notification permission and the
  // Apple sign-in fail.
  int answer = 0;
};

TEST_F(EtcJourney, EveryRowOpensItsPage) {
  // The name holds a tag on purpose: the menu must show it letter by letter, so the row is looked
  // up with the `<b>` in it.
  startAs("veteran", {.with = "{'pomulName': '<b>もち'}"});
  openMenu();
  picture("menu");
  EXPECT_FALSE(shows("closeBtn"));
  choose("<b>もちの状態");
  EXPECT_EQ(textOf("tfLevel"), "40");
  picture("status");
  tap("btnTransitQuorbiConfig");
  until([] { return Device::lastAddress().contains("/login/"); });
  tap("closeBtn");
  choose("お知らせ");
  tap("btnClose");
  pass(1s);

  // The first try fails and must end in a message that leaves the menu usable, so the same row
  // works once the server behaves again.
  standIn.fail(503, "party getData");
  choose("終了したイベント");
  tap("OK");
  standIn.behave();
  choose("終了したイベント");
  see("バレンタイン2018");
  picture("past_events");
  tap("バレンタイン2018");
  tap("btnClose");
  see("終了したイベント");
  tap("closeBtn");

  choose("キャラクターについて");
  picture("about");
  choose("運営ブログ");
  until([] { return Device::lastAddress().contains("blog"); });
  choose("ぽむるてきろとは？");
  picture("about_pomul");
  tap("closeBtn");
  see("ぽむるてきろのゲーム一覧");
  tap("closeBtn");
  reach<EtcScene>();
  settle();
  EXPECT_TRUE(canTap("キャラクターについて"));  // built anew, where it was left

  choose("ヘルプ");
  reach<HelpScene>();
  picture("help");
  // Help brings one native view with it. The count must be back to none after closing, which is
  // checked a few steps further on.
  EXPECT_EQ(Driver::nativeViews().size(), 1U);
  tap("closeBtn");
  choose("お問合せ");
  until([] { return Device::lastAddress().contains("inquiry"); });
  EXPECT_TRUE(Driver::nativeViews().empty());
  choose("キャッシュクリア");
  read("キャッシュをクリアしました");
  picture("menu_end");

  choose("プレゼントコード");
  picture("gift_code");
  tap("btnSend");
  read("コードが入力されていません。");
  // Noted before the code is sent, to show at the end that 1000 was added once, although the code
  // is sent twice.
  qint64 tolmi = player.number("tolmi");
  fill("stfCode", "POMUL");
  tap("btnSend");
  read("1000Tをゲットしました。");
  read("おにぎりを3個、ゲットしました。");
  // Sends the same code again without typing it anew.
  tap("btnSend");
  read("もう使っています");
  EXPECT_EQ(player.number("tolmi"), tolmi + 1000);

  // Words for gifts that the code above doesn't bring. A single item is named without a number: 3
  // give "おにぎりを3個、ゲット", 1 gives just "おにぎりをゲット".
  ChangeValues gifts;
  gifts.medal.add = 2;
  gifts.items[player.itemId("おにぎり")].add = 1;
  gifts.hideAdExpire = QDateTime({2026, 3, 5}, {12, 0});
  EXPECT_EQ(
      GiftCodeScene::giftsOf(gifts).join(""),
      "おおきなメダルを2枚、ゲットしました。おにぎりをゲットしました。広告非表示期間が3/5までになりました。");
}

TEST_F(EtcJourney, OtherFeaturesGiveTheMenuBack) {
  startAs("veteran",
          {.with = "{'work': {'rewardTolmiBase': 200, 'rewardTolmiRate': 150}}", .ads = true});
  openMenu();
  choose("バナー広告を消す");
  picture("remove_banner");
  tap("btnCancel");
  for (const char* row : {"ほしいものリスト", "賞状", "アイテム図鑑", "履歴",
                          "アプリコラボキャンペーン", "終了したお部屋コンテスト"}) {
    SCOPED_TRACE(row);
    choose(row);
    // Waits until the menu is really gone. Without this, the `reach<EtcScene>()` after the tap
    // could be satisfied by the menu that was just about to be left.
    until([] { return !Director::runningScene().as<EtcScene>(); });
    tap("closeBtn");
    reach<EtcScene>();
  }
  choose("前回のバイトボーナスを受け取る");
  picture("work_bonus");
  tap("btnCancel");
  choose("設定");
  choose("広告リセット");
  see("広告のリセットを行いました");
  tap("closeBtn");
  choose("ログインボーナス");
  until([] { return !Director::runningScene().as<EtcScene>(); });
}

TEST_F(EtcJourney, SettingsTakeEffectAndSurviveARestart) {
  startAs("veteran");
  openMenu();
  choose("設定");
  picture("settings");
  EXPECT_FALSE(shows("ナビゲーションバー"));  // only an Android phone has one
  choose("アニメ / 画質");
  picture("graphics");
  choose("画質");
  choose("低");
  picture("quality");
  // The choice has to show in the list and take effect at once, without leaving the page.
  EXPECT_TRUE(shows(beside("低", "check")));
  EXPECT_EQ(RenderQuality::current(), Quality::Low);
  choose("最高");
  tap("btnReturn");
  see("最高");
  see("家具のアニメ");
  tap("btnReturn");

  choose("音");
  choose("BGM");
  pass(1s);
  EXPECT_TRUE(XSoundManager::muteBgm());
  tap(beside("SE", "toggle"));
  picture("sound");
  EXPECT_TRUE(XSoundManager::muteSe());
  // Turns the running value back without saving it, so a muted SE after the restart can only come
  // from what the toggle stored.
  XSoundManager::setMuteSe(false);
  restart();  // before another setting saves them all
  EXPECT_TRUE(XSoundManager::muteSe());
  openMenu();
  choose("設定");

  choose("ぽむる友以外からの行動設定");
  picture("restriction");
  tap("btnPresentEdit");
  tap("btnPlus");
  tap("btnOk");
  tap("btnKettei");
  read("設定を反映しました。");
  EXPECT_EQ(player.number("actionRestriction.presentMinLevel"), 2);

  // The record may start out either way. The test presses the button for the opposite, so there is
  // always a change to see.
  bool agreed = player.hasFlag(FlagId::AGREE_MONITOR_MESSAGE);
  choose("メッセージに関する同意");
  tap(agreed ? "btnDeny" : "btnAccept");
  see(agreed ? "同意していない" : "同意済み");

  choose("フォント");
  read("自動を設定することをおすすめ");
  choose("Noto Serif CJK JP");
  picture("fonts");

  // Both running values are set to something other than what was chosen above. Finding Best and a
  // muted BGM after the restart proves that they were read from storage.
  RenderQuality::set(Quality::Medium);
  XSoundManager::setMuteBgm(false);
  restart();
  EXPECT_EQ(RenderQuality::current(), Quality::Best);
  EXPECT_TRUE(XSoundManager::muteBgm());
  EXPECT_EQ(FontNames::defaultFont(), "Noto Serif CJK JP");
}

TEST_F(EtcJourney, AnAndroidPhoneHasNotificationsAndANavigationBar) {
  int exits = 0;
  // Counts the exits instead of carrying them out, since a real one would end the test run.
  AppTerminater::setExit([&] { ++exits; });
  // Refuses the permission, and has to be set before the phone is asked.
  answer = 1;
  playAs(DesktopPhone::System::Android);
  startAs("veteran", {.device = {.system = "Linux 6.1"}});
  openMenu();
  choose("設定");
  choose("通知");
  choose("バイト終了");
  read("通知許可設定が無効");
  answer = 0;
  playAs(DesktopPhone::System::Android);
  choose("製造終了");
  picture("notifications");
  EXPECT_TRUE(player.field("notificationConfig.workEnd").toBool());  // it had stayed on
  EXPECT_TRUE(player.field("notificationConfig.makeItemEnd").toBool());
  tap("btnReturn");

  choose("ナビゲーションバー");
  choose("常にナビゲーションバーを表示する");
  tap("btnReturn");
  read("アプリを一度終了します");
  tap("closeBtn");
  settle();
  // The game has already asked for its end once. Leaving the settings afterwards must neither ask
  // for a restart nor exit a second time, hence exactly 1.
  EXPECT_FALSE(shows("再起動してください"));
  EXPECT_EQ(exits, 1);
  // The horizontal centre of the visible part of the screen, in pixels. When room is lost on the
  // right it moves left: 1000 visible pixels have their centre at 500, and 900 have it at 450.
  auto middle = [] {
    return Stage::get().screen().toPixels().map(Stage::get().screen().visible()).center().x();
  };
  // Measured before the relaunch, because the bar's setting only takes effect with the next start.
  double before = middle();
  relaunch();
  pass(1s);
  EXPECT_LT(middle(), before);  // the bar has taken its room
}

TEST_F(EtcJourney, NamesChange) {
  startAs("veteran");
  QString before = player.text("pomulName");
  openMenu();
  choose("設定");
  choose("ぽむるてきろの名前変更");
  picture("rename");
  // Each name breaks one rule as the game ranks them. The first has 10 characters, yet the slash
  // is reported, so that check comes before the length. The second looks like 8, but the emoji
  // takes two UTF-16 units, which makes 9. The third is short enough and contains a forbidden
  // word.
  for (auto [name, fault] : {std::pair{"あいうえお/かきくけ", "「/」は名前に使えません。"},
                             {"あいうえおかき😀", "名前は8文字以内で入力してください。"},
                             {"あほ毛", "あほはNGワードです。"}}) {
    fill("stfName", name);
    tap("btnSearch");
    read(fault);
  }
  EXPECT_EQ(UserData::viewer()->pomulName, before);
  // Exactly 8 characters with the leading space, so it just fits. The space is kept: it returns in
  // the message and in the menu's row.
  fill("stfName", " もちもち丸ちゃ");
  tap("btnSearch");
  read("ぽむるてきろの名前を もちもち丸ちゃに変更しました");
  reach<ClientConfigScene>();
  tap("closeBtn");
  choose(" もちもち丸ちゃの状態");
  tap("closeBtn");
  reach<EtcScene>();

  push<InputPomulNameScene>();
  // Lets the game pick a name, so the test can't know which. It only checks that the result is one
  // of `InitialNameHelper::pomulNames()`.
  tap("btnOmakase");
  picture("first_name");
  EXPECT_FALSE(GlobalTab::instance().enable());
  tap("btnSearch");
  reach<EtcScene>();
  settle();
  EXPECT_TRUE(InitialNameHelper::pomulNames().contains(player.text("pomulName")));

  // The first naming doesn't wait, and a refused name stays for now.
  standIn.slow(5, "updateUserName");
  push<InputUserNameScene>();
  fill("stfName", "あほ");
  tap("btnSearch");
  reach<EtcScene>(1s);
  see("ユーザー名にNGワードが含まれています。あほはNGワードです。");
  EXPECT_EQ(UserData::viewer()->userName, "あほ");

  // One that didn't get through is sent anew.
  standIn.behave();
  standIn.fail(500, "updateUserName");
  push<InputUserNameScene>();
  fill("stfName", "みのる");
  tap("btnSearch");
  see("ユーザー名の送信に失敗しました");
  standIn.behave();
  // Nothing is tapped after the failure, so the name can only get into the record if the game
  // sends it again by itself.
  until([&] { return player.text("userName") == "みのる"; });
}

TEST_F(EtcJourney, AnAccountIsLinkedAndTakenUpOnAnotherDevice) {
  startAs("veteran");
  openMenu();
  choose("くおるびにログイン");
  see("ゲストユーザーID: " + player.id());
  picture("login");
  tap("btnRegister");
  picture("register");
  viaBrowser("btnMixi", {});
  read("mixiログインに失敗しました");
  skip(31min);  // coming back to anything else would start the game anew
  viaBrowser("btnMail", {{"id", "pomu@example.test"}, {"password", "ひみつ"}});
  read("ログインが完了しました。");
  reach<EtcScene>();

  choose("くおるびアカウント設定");
  tap("btnConnectSns");
  picture("add");
  // Mail has just been linked, so it can't be added a second time.
  EXPECT_FALSE(canTap("btnMail"));
  // An attempt that fails before the browser leaves nothing behind.
  standIn.fail(503, "account");
  standIn.fail(503, "people");
  tap("btnApple");
  read("連携に失敗しました。");
  standIn.behave();
  // Going to the background and back is what `viaBrowser` does, where the loading icon must
  // appear. Here no login is under way any more, so it must not.
  Stage::get().setInFront(false);
  Stage::get().setInFront(true);
  EXPECT_FALSE(LoadingIconWithDark::isShowing());
  viaBrowser("btnTwitter", {{"id", "pomu_tw"}});
  read("twitterでのログインに成功しました。");
  see("pomu_tw");
  picture("account");
  tap("btnDisconnectSns");
  picture("remove");
  tap("btnTwitter");
  tap("はい");
  read("Twitterとの連携を解除しました。");
  tap("closeBtn");
  reach<ConnectSnsScene>();
  EXPECT_FALSE(shows("pomu_tw"));

  // An empty folder as root, plus a relaunch, makes the game start as on a device that has never
  // seen this player: it signs up a guest with another id.
  QTemporaryDir otherDevice;
  Files::setRoot(otherDevice.path());
  relaunch();
  tap("btnAccept");
  see("すぐにはじめる");
  EXPECT_NE(UserData::viewer()->id, player.id());
  // Traces of the guest, an award and an unsent draft. Both must be gone once the other player has
  // been taken up, or he would inherit them.
  ClientStatus::instance().achivedCertIds = {1};
  RecruitHelper::draft->message = "ぽむる友になってね";
  tap(beside("すぐにはじめる", "btnLogin"));
  see("btnRegister");
  tap("ログインする");
  tap("btnMail");
  read("メールアドレスが入力されていません。");
  fill("stfMail", "pomu@example.test");
  fill("stfPassword", "ちがう");
  picture("sign_in");
  tap("btnMail");
  read("メールアドレスかパスワードが違います。");
  // The address is still in its box, so only the password is entered again.
  fill("stfPassword", "ひみつ");
  tap("btnMail");
  passTitle();
  until([&] { return UserData::viewer()->id == player.id(); });
  passTitle();
  reach<MyRoomScene>();
  EXPECT_EQ(UserData::viewer()->pomulName, player.text("pomulName"));
  EXPECT_TRUE(ClientStatus::instance().achivedCertIds.empty());
  EXPECT_EQ(RecruitHelper::draft->message, "");

  // The other device removes the last link: nobody could ever sign in to him again.
  push<ConnectSnsScene>();
  // Changes the record behind the game's back. The page still offers the logout, and only the
  // refused attempt makes it show the account as not linked and take the button away.
  player.call("account disconnect", "['email']");
  tap("btnLogout");
  read("ログアウトできません。");
  see("登録されていません");
  EXPECT_FALSE(canTap("btnLogout"));
  tap("closeBtn");
  push<QuorbiLoginScene2>();
  fill("stfMail", "somebody@example.test");
  fill("stfPassword", "ひみつ");
  tap("btnMail");
  see("いまのゲストのデータにはもどれません。");
  tap("いいえ");
  tap("closeBtn");

  // The game follows his record now, and no longer the guest's.
  player.change("{'own': {'counter': {'bathSelf': 1000}}}");
  // Eating has nothing to do with baths. It is merely a call to the service, after which the award
  // for the counter changed above has to appear.
  $userData().eat(Master::getItemInfoById(ItemInfoUtil::ITEM_ID_DEFAULT_FOOD).as<ItemInfoFood>());
  see("おふろのたつじん");
}

TEST_F(EtcJourney, AnIphoneSignsInWithAppleAndLogsOut) {
  playAs(DesktopPhone::System::Ios);
  // Launched without passing the title, because a window comes before it that the test has to
  // answer itself.
  launchAs("veteran", {.device = {.system = "iPhone OS 17.0 iPhone10,1", .version = "17.0"}});
  ClientConfig::instance().doneChoicePermissionAtt = false;
  tap("btnNext");  // the window before the tracking question
  passTitle();
  openMenu();
  choose("くおるびにログイン");
  tap("btnRegister");
  answer = 1;
  tap("btnApple");
  read("ログイン出来ませんでした");
  // Enough for the second try to succeed: the installed phone reads the field when it replies.
  answer = 0;
  tap("btnApple");
  read("Appleでのログインに成功しました。");
  choose("くおるびアカウント設定");
  see("サインインしています");
  auto& status = ClientStatus::instance();
  // Leaves traces of the old player: nine flags and a change of points still to be shown. The
  // player who follows the logout must start with the opening and without that change.
  for (int step = 1; step <= 9; ++step) status.setFlag(step);
  status.kingPointChangeValue = {0, 50, 50};
  tap("btnLogout");
  read("ログアウトしました。");
  reach<BootLoadingScene>();
  until([&] { return UserData::viewer()->id != player.id(); });
  passTitle();
  reach<OpeningScene>();  // as for everybody who is new
  EXPECT_FALSE(status.kingPointChangeValue.isChanged());
}

TEST_F(EtcJourney, AFailedStartHasTheShortMenu) {
  // Names no request, so the start itself fails. That is also why the game is launched here
  // without waiting for its home.
  standIn.fail(503);
  launchAs("veteran", {.device = {.system = "iPhone OS 17.0 iPhone10,1", .version = "17.0"}});
  see("通信エラー", 90s);
  tap("OK");
  picture("failed_start");
  tap("btnMenu");
  reach<EtcScene>();
  picture("short_menu");
  EXPECT_FALSE(shows("設定"));
  EXPECT_FALSE(GlobalTab::instance().enable());
  // Deleting asks twice, and only the second yes carries it out.
  choose("全データ削除");
  tap("はい");
  tap("削除する");
  read("データを削除しました");
  tap("closeBtn");
  see("btnRestart");
}

TEST_F(EtcJourney, AnInvitationGoesByMailAndByMixi) {
  // The name contains characters with a meaning in an address. Left unescaped, the `&` would end
  // the mail's body after "【a", and the check of the decoded body would fail.
  startAs("veteran", {.with = "{'userName': 'a&b=c#'}"});
  push<InviteScene>();
  picture("invite");
  tap("btnCopy");
  EXPECT_EQ(Device::clipboard(), player.id());
  tap("btnMail");
  QString body = QUrlQuery(QUrl(Device::lastAddress())).queryItemValue("body", QUrl::FullyDecoded);
  EXPECT_TRUE(body.contains("招待コード【" + player.id() + "】 ユーザー名【a&b=c#】 http"));

  // Shares by way of mixi and returns the text of the pages that the browser got. The forms are
  // sent one after another, each once the last has been answered, because a later one may confirm
  // what an earlier page asked.
  auto shareToMixi = [this](const std::vector<HttpHeaders>& forms) {
    tap("btnSns");
    tap("btnMixi");
    QString before = Device::lastAddress(), page;
    read("アプリとmixiの連携をします。");
    until([&] { return Device::lastAddress() != before; });
    Stage::get().setInFront(false);
    for (const HttpHeaders& form : forms) {
      auto reply = Futures::urlRequest2(HttpRequest::form(Device::lastAddress(), form));
      reply.then(app(),
                 [&](const Ref<HttpResult>& result) { page += result->urlLoader()->text(); });
      until([&] { return reply.core()->isCompleted(); });
    }
    Stage::get().setInFront(true);
    return page;
  };
  shareToMixi({{{"id", "pomu"}}});
  see("シェアが完了しました");
  EXPECT_EQ(standIn.seen("mixiGraph postMixiVoice"), 1);

  // As a guest on another device he gets that player back, and sees it.
  QTemporaryDir otherDevice;
  Files::setRoot(otherDevice.path());
  relaunch();
  passTitle();
  push<InviteScene>();
  // The mixi account belongs to the first player already. So the first form only brings the
  // warning, and the second, with `sure`, accepts that the guest is given up.
  QString page = shareToMixi({{{"id", "pomu"}}, {{"id", "pomu"}, {"sure", "1"}}});
  EXPECT_TRUE(page.contains("いまのゲストのデータにはもどれません。"));
  read("ログインし直すため、アプリを再起動します。");
  until([&] { return UserData::viewer()->id == player.id(); });
  // Still one post in all: the second round has signed him in and shared nothing.
  EXPECT_EQ(standIn.seen("mixiGraph postMixiVoice"), 1);
}

}  // namespace
