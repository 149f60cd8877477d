/*
 * Opens the news window on pages from a local test server and checks what it asks for, what it
 * remembers and where links lead. Most tests go through follow(), which serves a page made of one
 * big link, taps it and leaves the window sliding away. The window shares the touch switches with
 * the game: while it is open the native side gets the mouse and the game's touch areas rest, and
 * closing has to turn this round again.
 */
#include "helper/ad/AdConfig.h"
#include "model/ClientConfig.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "platform/display/Pixels.h"
#include "platform/files/Files.h"
#include "platform/net/Servers.h"
#include "scenes/common/AboutTapjoyScene.h"
#include "support/Screen.h"
#include "support/Site.h"
#include "ui/InfomationWindow.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/LinkedScenes.h"
#include "zel/native/NativeUi.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

class NewsScene : public Scene {};

struct InfomationWindowTest : ScreenTest {
  InfomationWindowTest() {
    // Has to happen before a window opens, as the address of the news is built from the server set
    // here.
    Servers::set(site.address(""));
    ClientStatus::instance().lastLevel = 12;
  }
  void open(const QString& url = {}) {
    InfomationWindow::show(url);
    // Added anew for each window. Two windows in a row are expected to give "closed closed", so a
    // handler must not live on into the next one.
    InfomationWindow::sigClose.add(ear.get(), [this] { heard << "closed"; });
    driver.settle();
  }
  /// A page that is one large link, and a tap on it.
  void follow(const QString& link) {
    // The picture is embedded in the page, so it needs no request of its own, and stretched to 700
    // by 500 it lies under the tap at (300, 300).
    static const QByteArray red = make<Pixels>(40, 40, 0xFFFF0000)->toPng().toBase64();
    site.pages["/cdn/links.html"] = "<a href='" + link.toUtf8() +
                                    "'><img src='data:image/png;base64," + red +
                                    "' width=700 height=500></a>";
    open(site.address("/cdn/links.html"));
    tapNative({300, 300});
    driver.run(0.2);  // it's still sliding away
  }

  Site site;
};

TEST_F(InfomationWindowTest, ShowsTheNewsAndRemembersIt) {
  site.pages["/cdn/tamvelo_info/index.html"] = "<p>お知らせ</p>";
  auto& status = ClientStatus::instance();
  // Emptied so that a valid date further down can only come from this showing.
  status.lastShowInfoDate = {};
  open();
  ASSERT_EQ(site.asked.size(), 1);
  QByteArray asked = site.asked[0];
  // The value of i varies, so only the text around it is compared.
  EXPECT_TRUE(asked.startsWith("/cdn/tamvelo_info/index.html?i=") &&
              asked.endsWith("&lv=12&hins=1"))
      << asked.toStdString();
  EXPECT_TRUE(status.lastShowInfoDate.isValid() && TouchManager::enableMouseEvent());
  EXPECT_FALSE(TouchManager::enableTouchArea() || TouchManager::enableStageTouchSignal);

  driver.tap("check");
  driver.run(0.1);
  EXPECT_TRUE(ClientConfig::instance().showInfoOnceADay);
  // The choice is on disk as soon as the box is ticked, while the window is still open.
  EXPECT_TRUE(Files::documents("ClientConfig").exists());
  driver.tap("btnClose");
  driver.run(0.3);
  EXPECT_TRUE(InfomationWindow::isShowing());
  // The mouse is taken from the page at the start of the slide, whereas isShowing() and the signal
  // wait for its end.
  EXPECT_FALSE(TouchManager::enableMouseEvent());
  driver.settle();
  EXPECT_FALSE(InfomationWindow::isShowing());
  EXPECT_EQ(taken(), "closed");

  // With both switches on, the news come from the alternative address, and the query ends with the
  // level, without hins.
  AdConfig::infoFromOther = AdConfig::insentive = true;
  AdConfig::infoAlternativeUrl = site.address("/other");
  open();
  EXPECT_TRUE(site.asked.last().startsWith("/other?") && site.asked.last().endsWith("lv=12"));
}

TEST_F(InfomationWindowTest, ClosesAfterAQuestionThatCameWhileItSlidIn) {
  // The question arrives before the slide has ended. Once it is answered the window must still get
  // its taps, or it could not be closed.
  TouchManager::setEnableMouseEvent(false);
  InfomationWindow::show();
  NativeUi::showQuestionDialog("確認", "アプリを終了しますか？", "終了する", "キャンセル");
  settle();
  tap("キャンセル");
  tap("btnClose");
  seeNo("btnClose");
}

TEST_F(InfomationWindowTest, HiddenWhileItSlidesInItLeavesNothingBehind) {
  InfomationWindow::show();
  driver.run(0.2);
  InfomationWindow::immediatelyHide();
  driver.settle();
  EXPECT_FALSE(TouchManager::enableMouseEvent() || InfomationWindow::isShowing());
  EXPECT_TRUE(TouchManager::enableTouchArea() && TouchManager::enableStageTouchSignal);
  // The page is requested only later than this point of the slide, so hiding the window now means
  // that it is never asked for.
  EXPECT_TRUE(site.asked.isEmpty());
}

TEST_F(InfomationWindowTest, SendsOutsideLinksToTheBrowser) {
  InfomationWindow::setOutsideLinks({"https://short.example/"});
  // What isn't encrypted never shows among the game's own pages.
  for (const char* link : {"https://short.example/a1?b=2", "http://news.example/page"}) {
    follow(link);
    EXPECT_EQ(Device::lastAddress(), link);
    driver.settle();
    EXPECT_EQ(taken(), "closed") << link;
  }
}

TEST_F(InfomationWindowTest, LeadsToScreensOfTheGame) {
  // A link can open only scenes in this table; an unlisted name such as jp.Secret ends in a box
  // that shows the name.
  LinkedScenes::table().push_back(&classOf<NewsScene>());
  QString own = site.address("/cdn/detail/");
  follow(own + "0000_push_scene.html?name=jp.NewsScene&x=1");
  driver.settle();
  EXPECT_TRUE(Director::getScene<NewsScene>());
  driver.run(0.3);
  EXPECT_TRUE(TouchManager::enableTouchArea());
  UserData::viewer()->id = "1001";  // the offers wait for the player's record
  follow(own + "0000_skyflag.html");
  driver.settle();
  EXPECT_EQ(taken(), "closed closed");
  EXPECT_TRUE(Director::getScene<AboutTapjoyScene>());

  follow(own + "0000_push_scene.html?name=RoomContestTopScene");
  driver.settle();
  EXPECT_TRUE(driver.shows("お部屋コンテストは、レベル10から参加できます。"));
  driver.tap("ＯＫ");
  driver.settle();
  follow(own + "0000_push_scene.html?name=jp.Secret");
  driver.settle();
  EXPECT_TRUE(driver.shows("jp.Secret"));
  driver.tap("ＯＫ");  // the device's own box, since the page was still there
  driver.settle();
  // An id that isn't a number is read as 0, and the message shows that 0.
  follow(own + "0000_collab.html?id=abc");
  driver.settle();
  EXPECT_TRUE(driver.shows("0は無効なコラボIDです。"));
  driver.tap("OK");
  driver.settle();

  // The same page on another server is just a page, unless the news come from there.
  int scenes = Director::numStackScenes();
  QString elsewhere = "http://localhost:1/detail/0000_push_scene.html?name=jp.NewsScene";
  follow(elsewhere);
  driver.settle();
  EXPECT_EQ(Director::numStackScenes(), scenes);
  EXPECT_TRUE(InfomationWindow::isShowing());
  // Only the server has to match: the path of the news differs from that of the link, and the link
  // now opens its scene.
  AdConfig::infoAlternativeUrl = "http://localhost:1/news.html";
  follow(elsewhere);
  driver.settle();
  EXPECT_EQ(Director::numStackScenes(), scenes + 1);
}

}  // namespace
