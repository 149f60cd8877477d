/*
 * Serves pages from memory over real sockets and sends touches through the window system, for
 * tests of web and native views. A test fills `pages` by path; the server answers from there and
 * notes what was wanted in `asked` and `requests`. The constructor also makes itself the fetcher
 * of `WebView`, so that pages the game loads go through `client_`. The functions at the end turn
 * places on the stage into window coordinates and play one finger.
 */
#pragma once

#include <QtTest/qtesttouch.h>
#include <gtest/gtest.h>

#include <QApplication>
#include <QMouseEvent>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QTcpServer>
#include <QTcpSocket>

#include "platform/driver/Driver.h"
#include "platform/time/PendingWork.h"
#include "platform/web/WebView.h"
#include "platform/window/GameWindow.h"

/// A small web site on the loopback address, and a client that fetches from it.
class Site {
 public:
  Site() {
    server_.listen(QHostAddress::LocalHost);
    QObject::connect(&server_, &QTcpServer::newConnection, [this] {
      QTcpSocket* socket = server_.nextPendingConnection();
      QObject::connect(socket, &QTcpSocket::readyRead, [this, socket] {
        // Peeking leaves the bytes in the socket, so a request that comes in pieces is looked at
        // again with the next piece and then taken whole.
        if (!isWhole(socket->peek(socket->bytesAvailable()))) return;
        requests << socket->readAll();
        QByteArray path = requests.last().split(' ').value(1);
        asked << path;
        QByteArray type = path.endsWith(".png") ? "image/png" : "text/html; charset=utf-8";
        // A page stored with its query goes first; otherwise `/a?b=1` is served by `/a`. `asked`
        // has kept the query.
        if (!pages.contains(path)) path = path.split('?')[0];
        // Without a length, the client may take the closing for a broken line and ask again.
        QByteArray body = pages.value(path);
        socket->write((pages.contains(path) ? "HTTP/1.0 200 OK" : "HTTP/1.0 404 Not Found") +
                      ("\r\nContent-Type: " + type) + "\r\nConnection: close\r\nContent-Length: " +
                      QByteArray::number(body.size()) + "\r\n\r\n" + body);
        // Closes after the bytes still waiting have been written.
        socket->disconnectFromHost();
      });
    });
    WebView::setFetcher([this](const QString& address, const WebView::Answer& answer) {
      QNetworkReply* reply = client_.get(QNetworkRequest(address));
      // The handler owns `work`, which therefore lasts until the reply is deleted, past the call
      // of `answer`.
      QObject::connect(
          reply, &QNetworkReply::finished,
          [reply, answer, work = PendingWork(PendingWork::Outside)] {
            reply->deleteLater();
            bool failed = reply->error() != QNetworkReply::NoError;
            answer({.location = reply->url().toString(),
                    .type = reply->header(QNetworkRequest::ContentTypeHeader).toString(),
                    .body = reply->readAll(),
                    .error = failed ? reply->errorString() : QString()});
          });
    });
  }

  // The system picks the port when the server starts to listen, so addresses have to be made here.
  QString address(const QString& path) const {
    return "http://127.0.0.1:" + QString::number(server_.serverPort()) + path;
  }

  QHash<QByteArray, QByteArray> pages;
  QList<QByteArray> asked;     // the paths
  QList<QByteArray> requests;  // as they came

 private:
  static bool isWhole(const QByteArray& request) {
    // Without the blank line `indexOf` gives -1 and `body` becomes 3, which the check below
    // refuses. A request without a length counts as having an empty body.
    qsizetype body = request.indexOf("\r\n\r\n") + 4;
    QString length = QString(request.left(body)).toLower().section("content-length:", 1);
    return body > 3 && request.size() - body >= length.section('\r', 0, 0).toInt();
  }

  QTcpServer server_;
  QNetworkAccessManager client_;
};

/// A finger on the glass, as the window system tells it.
inline void dragFinger(QPointF from, QPointF to) {
  std::unique_ptr<QPointingDevice> glass(QTest::createTouchDevice());
  GameWindow* window = GameWindow::current();
  auto at = [&](QPointF place) { return window->toWindow({place, QSizeF(1, 1)}).topLeft(); };
  // Each sequence is sent when its temporary ends with the statement, so press, move and release
  // arrive as separate events.
  QTest::touchEvent(window, glass.get()).press(0, at(from));
  if (to != from) QTest::touchEvent(window, glass.get()).move(0, at(to));
  QTest::touchEvent(window, glass.get()).release(0, at(to));
}
/// The same, on the native view that lies over that place of the stage.
inline void dragNative(QPointF from, QPointF to) {
  auto isThere = [&](const QRectF& view) { return view.contains(from); };
  // A failed assertion leaves this function alone: no finger is sent, but the calling test goes
  // on.
  ASSERT_TRUE(std::ranges::any_of(Driver::nativeViews(), isThere));
  dragFinger(from, to);
}
inline void tapNative(QPointF place) {
  // With both places equal no move is sent, which makes it a tap.
  dragNative(place, place);
}
