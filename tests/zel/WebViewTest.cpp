#include <gtest/gtest.h>

#include <QApplication>
#include <QMouseEvent>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QTcpServer>
#include <QTcpSocket>

#include "platform/display/Pixels.h"
#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/time/Work.h"
#include "platform/window/GameWindow.h"
#include "zel/display/XStageWebView.h"

namespace {

/// A small web site on the loopback address, and a client that fetches from it.
class Site {
 public:
  Site() {
    server_.listen(QHostAddress::LocalHost);
    QObject::connect(&server_, &QTcpServer::newConnection, [this] {
      QTcpSocket* socket = server_.nextPendingConnection();
      QObject::connect(socket, &QTcpSocket::readyRead, [this, socket] {
        QByteArray path = socket->readAll().split(' ').value(1);
        asked << path;
        QByteArray type = path.endsWith(".png") ? "image/png" : "text/html; charset=utf-8";
        socket->write((pages.contains(path) ? "HTTP/1.0 200 OK" : "HTTP/1.0 404 Not Found") +
                      ("\r\nContent-Type: " + type) + "\r\n\r\n" + pages.value(path));
        socket->disconnectFromHost();
      });
    });
    WebView::setFetcher([this](const QString& address, const WebView::Answer& answer) {
      QNetworkReply* reply = client_.get(QNetworkRequest(address));
      QObject::connect(
          reply, &QNetworkReply::finished, [reply, answer, work = Work(Work::Outside)] {
            reply->deleteLater();
            bool failed = reply->error() != QNetworkReply::NoError;
            answer({.location = reply->url().toString(),
                    .type = reply->header(QNetworkRequest::ContentTypeHeader).toString(),
                    .body = reply->readAll(),
                    .error = failed ? reply->errorString() : QString()});
          });
    });
  }

  QString address(const QString& path) const {
    return "http://127.0.0.1:" + QString::number(server_.serverPort()) + path;
  }

  QHash<QByteArray, QByteArray> pages;
  QList<QByteArray> asked;

 private:
  QTcpServer server_;
  QNetworkAccessManager client_;
};

QByteArray redPicture() {
  return make<Pixels>(40, 40, 0xFFFF0000)->toPng();
}

/// A finger on the native view that lies over that place of the stage.
void dragNative(QPointF from, QPointF to) {
  GameWindow* window = GameWindow::current();
  auto inWindow = [&](QPointF place) { return window->toWindow({place, QSizeF(1, 1)}).topLeft(); };
  QWidget* target = window->childAt(inWindow(from));
  ASSERT_TRUE(target);
  auto send = [&](QEvent::Type type, QPointF place) {
    QPoint at = inWindow(place);
    QMouseEvent event(type, target->mapFrom(window, at), window->mapToGlobal(at), Qt::LeftButton,
                      Qt::LeftButton, {});
    QApplication::sendEvent(target, &event);
  };
  send(QEvent::MouseButtonPress, from);
  if (to != from) send(QEvent::MouseMove, to);
  send(QEvent::MouseButtonRelease, to);
}
void tapNative(QPointF place) {
  dragNative(place, place);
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
  QString take() { return std::exchange(lines, {}).join(", "); }
};

TEST(WebView, FollowsLinksAndGoesBack) {
  Driver driver;
  Site site;
  site.pages["/index.html"] =
      "<title>お知らせ</title><a href='detail/1.html?id=3'><img src='red.png' width=100></a>";
  site.pages["/red.png"] = redPicture();
  site.pages["/look.css"] = "body { background-color: #00ff00 }";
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
  EXPECT_EQ(log->take(), "at index.html, complete");
  EXPECT_EQ(view->title(), "お知らせ");
  QPointF onPicture(100, 140);
  EXPECT_EQ(driver.picture().pixel(onPicture.toPoint()), 0xFFFF0000);

  tapNative(onPicture);
  EXPECT_TRUE(icon->isOnStage());
  driver.settle();
  EXPECT_EQ(log->take(), "to detail/1.html?id=3, at detail/1.html?id=3, complete");
  EXPECT_EQ(driver.picture().pixel(onPicture.toPoint()), 0xFF00FF00);
  EXPECT_TRUE(view->isHistoryBackEnabled());
  view->historyBack();
  driver.settle();
  EXPECT_EQ(log->take(), "to index.html, at index.html, complete");
  EXPECT_TRUE(view->isHistoryForwardEnabled());

  view->loadURL(site.address("/missing.html"));
  driver.settle();
  EXPECT_EQ(log->take(), "error");
  EXPECT_FALSE(icon->isOnStage());

  view->remove();
  driver.settle();
  EXPECT_NE(driver.picture().pixel(onPicture.toPoint()), 0xFFFFFFFF);
}

TEST(WebView, ScrollsToNamedPlacesAndByDragging) {
  Driver driver;
  auto view = make<XStageWebView>(960, 640);
  QString red = "<img src='data:image/png;base64," + redPicture().toBase64() + "' ";
  view->loadString("<a href='#down'>" + red + "width=300 height=300></a>" +
                   QString("<p>文</p>").repeated(100) + "<p><a name=down>下</a></p>");
  driver.settle();
  auto shown = [&] { return driver.picture().pixel(200, 200); };
  EXPECT_EQ(shown(), 0xFFFF0000);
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

TEST(WebView, AListenerMayEndItOnTheWay) {
  Driver driver;
  Site site;
  auto view = make<XStageWebView>(960, 640);
  view->loadString("<a href='" + site.address("/away.html") + "'><img src='data:image/png;base64," +
                   redPicture().toBase64() + "' width=200 height=200></a>");
  driver.settle();
  QString heard;
  view->sigLocationChanging.add(&Stage::get(), [&](const QString& address) {
    heard = address;
    view->remove();
    view = nullptr;
  });
  tapNative({100, 100});
  driver.settle();
  EXPECT_EQ(heard, site.address("/away.html"));
  EXPECT_TRUE(site.asked.isEmpty());
}

TEST(WebView, APageGetsNothingButThroughItsFetcher) {
  Driver driver;
  QStringList asked;
  WebView::setFetcher([&](const QString& address, const WebView::Answer& answer) {
    asked << address;
    answer({.error = "refused"});
  });
  auto view = make<XStageWebView>(960, 640);
  view->loadString(
      "<head><link rel=stylesheet href='file:///etc/issue'></head><img src='file:///etc/hosts'>");
  EXPECT_EQ(asked, QStringList({"file:///etc/issue", "file:///etc/hosts"}));
}

}  // namespace
