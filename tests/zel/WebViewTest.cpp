/*
 * Drives XStageWebView as a player would, by taps, drags and keys, and judges it by the pixels
 * shown and the signals sent. A test first makes a Driver, then loads a page from a Site or a
 * string and lets the driver settle before touching it. Log gathers the view's signals as text, so
 * that one comparison checks which came and in what order.
 */
#include <gtest/gtest.h>

#include "platform/display/Pixels.h"
#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "support/Site.h"
#include "zel/display/XStageWebView.h"

namespace {

QByteArray redPicture() {
  return make<Pixels>(40, 40, 0xFFFF0000)->toPng();
}

struct Log : Object {
  QStringList lines;
  void listenTo(WebView* view) {
    view->sigLocationChanging.add(this, [this](const QString& to) { add("to", to); });
    view->sigLocationChange.add(this, [this](const QString& at) { add("at", at); });
    view->sigComplete.add(this, [this] { lines << "complete"; });
    view->sigError.add(this, [this] { lines << "error"; });
  }
  void add(const QString& what, const QString& address) {
    lines << what + " " + address.section('/', 3);
  }
  // Empties the log as well, so each expectation covers just what came since the last one.
  QString take() { return std::exchange(lines, {}).join(", "); }
};

TEST(WebView, FollowsLinksAndGoesBack) {
  Driver driver;
  Site site;
  site.pages["/index.html"] =
      "<title>お知らせ</title><a href='detail/1.html?id=3'><img src='red.png' width=100></a>";
  site.pages["/red.png"] = redPicture();
  site.pages["/look.css"] = "body { background-color: #00ff00 }";
  // The query is part of the key, and the stylesheet's address starts at the root because the page
  // lies a folder deeper.
  site.pages["/detail/1.html?id=3"] =
      "<head><link rel=stylesheet href=/look.css></head><body>詳細</body>";
  auto view = make<XStageWebView>(800, 564, 20, 76);
  auto log = make<Log>();
  log->listenTo(view.get());
  auto icon = make<Shape>();
  view->setConnectioningIcon(icon, 700, 12);

  view->loadURL(site.address("/index.html"));
  EXPECT_TRUE(icon->isOnStage());
  driver.settle();
  EXPECT_FALSE(icon->isOnStage());
  // A load asked for by the program has no "to"; a tapped link and a step back in the history do.
  EXPECT_EQ(log->take(), "at index.html, complete");
  EXPECT_EQ(view->title(), "お知らせ");
  // In stage coordinates: less the view's corner at 20, 76 this is 80, 64 within the view, on the
  // picture.
  QPointF onPicture(100, 140);
  EXPECT_EQ(driver.picture().pixel(onPicture.toPoint()), 0xFFFF0000);

  tapNative(onPicture);
  EXPECT_TRUE(icon->isOnStage());
  driver.settle();
  EXPECT_EQ(log->take(), "to detail/1.html?id=3, at detail/1.html?id=3, complete");
  // Green comes from look.css alone, so this pixel also shows that the stylesheet was fetched and
  // applied.
  EXPECT_EQ(driver.picture().pixel(onPicture.toPoint()), 0xFF00FF00);
  EXPECT_TRUE(view->isHistoryBackEnabled());
  view->historyBack();
  driver.settle();
  EXPECT_EQ(log->take(), "to index.html, at index.html, complete");
  EXPECT_TRUE(view->isHistoryForwardEnabled());

  view->loadURL(site.address("/missing.html"));
  driver.settle();
  // A page that fails reports neither "at" nor "complete", yet the icon must still go.
  EXPECT_EQ(log->take(), "error");
  EXPECT_FALSE(icon->isOnStage());

  view->remove();
  driver.settle();
  EXPECT_NE(driver.picture().pixel(onPicture.toPoint()), 0xFFFFFFFF);
}

TEST(WebView, ScrollsToNamedPlacesAndByDragging) {
  Driver driver;
  auto view = make<XStageWebView>(960, 640);
  // The tag is left open for the caller to add a size and close it.
  QString red = "<img src='data:image/png;base64," + redPicture().toBase64() + "' ";
  view->loadString("<a href='#down'>" + red + "width=300 height=300></a>" +
                   QString("<p>文</p>").repeated(100) + "<p><a name=down>下</a></p>");
  driver.settle();
  // Red here means that the page is at or near its top, since the hundred paragraphs push
  // everything else below the picture.
  auto shown = [&] { return driver.picture().pixel(200, 200); };
  EXPECT_EQ(shown(), 0xFFFF0000);
  driver.key(Qt::Key_PageDown);
  EXPECT_NE(shown(), 0xFFFF0000);
  driver.key(Qt::Key_PageUp);
  EXPECT_EQ(shown(), 0xFFFF0000);
  // The page moves by 150 at most before the check, which keeps the picture under the sampled
  // point; following the link would have taken it away.
  dragNative({200, 400}, {200, 250});  // begins on the link without being a tap
  driver.run(0.01);
  EXPECT_EQ(shown(), 0xFFFF0000);
  tapNative({200, 200});
  EXPECT_NE(shown(), 0xFFFF0000);
  dragNative({200, 10}, {200, 630});
  driver.run(3);  // thrown far up
  EXPECT_EQ(shown(), 0xFFFF0000);
  EXPECT_EQ(view->location(), "about:blank");
}

TEST(WebView, TheGameHearsNothingOfAFingerOnAPageAndOfEachOtherOnce) {
  Driver driver;
  auto view = make<XStageWebView>(800, 564, 20, 76);
  view->loadString("文");
  driver.settle();
  int touches = 0;
  Stage::get().sigTouch.add(view.get(), [&](TouchEvent&) { ++touches; });
  // The view ends at 20 + 800 = 820, so 900 is beside it; a touch that began on the page stays the
  // page's.
  dragNative({100, 100}, {900, 300});  // it leaves the page
  EXPECT_EQ(touches, 0);
  dragFinger({900, 300}, {100, 100});
  EXPECT_EQ(touches, 3);
}

TEST(WebView, ALineThatIsAllLinkIsOneAsFarAsItReaches) {
  Driver driver;
  Site site;
  site.pages["/index.html"] =
      "<table width='100%' cellpadding='20'><tr><td>あ<a href='word.html'>い</a></td></tr>"
      "<tr><td><a href='row.html'>う<br><small>え</small></a></td></tr></table>";
  auto view = make<XStageWebView>(960, 640);
  view->loadURL(site.address("/index.html"));
  driver.settle();
  // Attached after the page has settled, so that its loading isn't logged.
  auto log = make<Log>();
  log->listenTo(view.get());
  // Beside a link that shares its line with other text, then below the table: neither may follow
  // anything.
  tapNative({800, 60});
  tapNative({800, 400});
  EXPECT_EQ(log->take(), "");
  tapNative({800, 130});  // between its edge and the text
  // Read without settling, so only the announcement is there and no outcome of the load.
  EXPECT_EQ(log->take(), "to row.html");
}

TEST(WebView, AListenerMayEndItOnTheWay) {
  Driver driver;
  Site site;
  auto view = make<XStageWebView>(960, 640);
  view->loadString("<a href='" + site.address("/away.html") + "'><img src='data:image/png;base64," +
                   redPicture().toBase64() + "' width=200 height=200></a>");
  driver.settle();
  QString heard;
  // Registered under the Stage, which outlasts the view that the listener removes.
  view->sigLocationChanging.add(&Stage::get(), [&](const QString& address) {
    heard = address;
    view->remove();
    // Gives up the test's reference while the view is still in the midst of its own signal.
    view = nullptr;
  });
  tapNative({100, 100});
  driver.settle();
  EXPECT_EQ(heard, site.address("/away.html"));
  // The removal came before the request, so the site must not have been asked.
  EXPECT_TRUE(site.asked.isEmpty());
}

TEST(WebView, APageGetsNothingButThroughItsFetcher) {
  Driver driver;
  QStringList asked;
  WebView::setFetcher([&](const QString& address, const WebView::Answer& answer) {
    asked << address;
    // Answers within the call, which is why the expectation below needs no settling.
    answer({.error = "refused"});
  });
  auto view = make<XStageWebView>(960, 640);
  view->loadString(
      "<head><link rel=stylesheet href='file:///etc/issue'></head><img src='file:///etc/hosts'>");
  EXPECT_EQ(asked, QStringList({"file:///etc/issue", "file:///etc/hosts"}));
}

}  // namespace
