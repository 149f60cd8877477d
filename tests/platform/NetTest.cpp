/*
 * Sends requests through Futures and UrlLoader, mostly to servers on this machine, and checks the
 * replies, the kinds of errors, the time limits, redirects and certificates. StandIn plays the
 * game's server and can be told to misbehave; where the exact bytes or the connection matter, a
 * test runs a bare QTcpServer. valueOf and errorOf turn a Future into a plain result by running
 * the event loop, which also serves those bare servers, so a test must not block while it expects
 * their answer. The later tests turn to the server's address, its clock and state, and to files.
 */
#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QProcess>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTemporaryDir>
#include <QTimer>

#include "async/Futures.h"
#include "async/HttpResult.h"
#include "async/OutsidePicture.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "platform/driver/Driver.h"
#include "platform/net/Network.h"
#include "platform/net/Servers.h"
#include "platform/time/PendingWork.h"
#include "support/StandIn.h"

namespace {

/// Answers every request with the same text and remembers how the requests began.
struct CannedServer {
  QTcpServer server;
  QByteArray reply;
  QList<QByteArray> requests;

  CannedServer() {
    server.listen(QHostAddress::LocalHost);
    QObject::connect(&server, &QTcpServer::newConnection, &server, [this] {
      QTcpSocket* socket = server.nextPendingConnection();
      QObject::connect(socket, &QTcpSocket::readyRead, socket, [this, socket] {
        // peek leaves the bytes in the socket, so a request that comes in pieces is looked at
        // again from its start. It is whole when the blank line after the headers is there and,
        // for a POST, when it ends with the word body; a POST that ends otherwise gets no answer.
        QByteArray request = socket->peek(socket->bytesAvailable());
        if (!request.contains("\r\n\r\n")) return;
        if (request.startsWith("POST") && !request.endsWith("body")) return;
        requests << socket->readAll();
        socket->write(reply);
        // Qt still sends what was written before it closes. With one request per connection, each
        // takes one place in requests.
        socket->disconnectFromHost();
      });
    });
  }
  QString url(const QString& host = "127.0.0.1") const {
    return QStringLiteral("http://%1:%2/").arg(host).arg(server.serverPort());
  }
  static QByteArray redirect(int status, const QString& to) {
    return "HTTP/1.1 " + QByteArray::number(status) +
           " Moved\r\nContent-Length: 0\r\nLocation: " + to.toLatin1() + "\r\n\r\n";
  }
};

class Owner : public Object {};

// Each test gets a new driver, StandIn and owner, destroyed in the opposite order. The futures'
// handlers are registered with owner.
struct NetTest : testing::Test {
  Driver driver;
  StandIn standIn;
  Ref<Object> owner = make<Owner>();

  /// Waits in real time, also while other calls hang.
  static bool wait(const std::function<bool()>& condition, int ms = 15'000) {
    QElapsedTimer waited;
    waited.start();
    while (!condition() && waited.elapsed() < ms) {
      QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 5);
    }
    return condition();
  }

  /// The future's value, or the error that it must not have.
  template <class T>
  T valueOf(const Future<T>& future) {
    std::optional<T> value;
    future.then(
        owner.get(), [&](const T& found) { value = found; },
        [&](const Error& error) {
          // A value is set after a failure too, so the wait ends at once instead of after 15
          // seconds, and the test goes on with an empty T.
          ADD_FAILURE() << error.toString().toStdString();
          value = T();
        });
    EXPECT_TRUE(wait([&] { return value.has_value(); }));
    return value.value_or(T());
  }
  // The counterpart of valueOf: a success becomes an error that says so, which ends the wait at
  // once, and a future that doesn't settle in time gives another.
  template <class T>
  Error errorOf(const Future<T>& future) {
    std::optional<Error> error;
    future.then(
        owner.get(), [&] { error = Error("it succeeded"); },
        [&](const Error& found) { error = found; });
    EXPECT_TRUE(wait([&] { return error.has_value(); }));
    return error.value_or(Error("it never settled"));
  }

  // method and params are pasted into the JSON unescaped, so params must be valid JSON: "[1]" is
  // sent as "params":[1]. The id is 7 in each call, and a reply should repeat it.
  HttpRequest rpc(const QString& service, const QByteArray& method,
                  const QByteArray& params = "[]") const {
    return {
        .url = standIn.url("/_jsonrpc/" + service),
        .method = "POST",
        .headers = {{"content-type", "application/json-rpc"}},
        .body = R"({"jsonrpc":"2.0","id":7,"method":")" + method + R"(","params":)" + params + "}"};
  }
  // Gives the whole JSON-RPC answer, with its id and its result or error. A method's error comes
  // in a successful HTTP reply, so valueOf lets it through.
  Value resultOf(const HttpRequest& request) {
    auto reply = valueOf(Futures::urlRequest2(request));
    return Value::fromJson(QJsonDocument::fromJson(reply->urlLoader()->bytes()).object());
  }
};

TEST_F(NetTest, RepliesComeWithAllThatBelongsToThem) {
  auto request =
      HttpRequest::form(standIn.url("/_rest/ping/echo"), {{"名", "a&b=c d"}, {"n", "1"}});
  auto reply = valueOf(Futures::urlRequest2(request));
  // Unescaped, the & and = inside the value would make three fields of two. They become %26 and
  // %3D, and the space becomes %20 rather than a plus.
  EXPECT_EQ(reply->urlLoader()->text(), "%E5%90%8D=a%26b%3Dc%20d&n=1");
  EXPECT_EQ(reply->status(), 200);
  EXPECT_EQ(reply->contentType(), "application/octet-stream");
  EXPECT_EQ(reply->responseURL(), request.url);
  EXPECT_EQ(PendingWork::count(PendingWork::Outside), 0);

  auto json = valueOf(Futures::loadJson(standIn.url("/_rest/ping/echo?a=%E3%81%BD")));
  EXPECT_EQ(json["a"].toText(), "ぽ");

  // The bytes arrive as they are, and on the way one hears how far they are.
  QByteArray large(3'000'000, '\x00');
  // The square shifted by 7 bits and cut to a byte gives 0 up to i = 11, 1 from 12 and 2 from 16,
  // and later wraps round. So zeros and bytes that are no text have to survive both ways.
  for (qsizetype i = 0; i < large.size(); ++i) large[i] = static_cast<char>(i * i >> 7);
  auto echo = Futures::urlRequest2(
      {.url = standIn.url("/_rest/ping/echo"), .method = "post", .headers = {}, .body = large});
  std::vector<double> steps;
  echo.onProgress(owner.get(), [&](double ratio) { steps.push_back(ratio); });
  EXPECT_EQ(valueOf(echo)->urlLoader()->bytes(), large);
  ASSERT_FALSE(steps.empty());  // how many there are depends on the machine's speed
  EXPECT_TRUE(std::ranges::is_sorted(steps));
  EXPECT_EQ(steps.back(), 1);
}

TEST_F(NetTest, StatusesFrom400To599FailWithTheirReply) {
  for (int status : {400, 401, 404, 500, 503, 599}) {
    standIn.fail(status);
    Error error = errorOf(Futures::loadByteArray(standIn.url("/cdn/a.png")));
    EXPECT_EQ(error.kind, Error::Kind::Http) << status;
    EXPECT_EQ(error.code, status);
    auto result = error.data.toObject<HttpResult>();
    EXPECT_EQ(result->urlLoader()->text(), "Something went wrong.") << status;
    EXPECT_TRUE(result->contentType().isNull());
  }
  standIn.fail(401);
  EXPECT_EQ(errorOf(Futures::urlRequest2(rpc("ping", "ping"))).code, 401);
  standIn.fail(304);
  EXPECT_EQ(valueOf(Futures::urlRequest2({.url = standIn.url("/cdn/a.png")}))->status(), 304);
}

TEST_F(NetTest, BrokenRepliesAreErrors) {
  struct Case {
    const char* what;
    std::function<void()> trouble;
  };
  for (const Case& one : {Case{"cut in the body", [&] { standIn.cut(20); }},
                          Case{"cut before its start", [&] { standIn.drop(); }},
                          Case{"not HTTP", [&] { standIn.trouble({{"nonsense", "wire"}}); }}}) {
    // The trouble is set anew before each request. One request seen in every round means that the
    // client didn't repeat it by itself, and that the count starts again with each trouble.
    one.trouble();
    Error error = errorOf(Futures::urlRequest2(rpc("ping", "count")));
    EXPECT_EQ(error.kind, Error::Kind::Network) << one.what;
    // What the server has done once, such as selling something, must not be asked for again.
    EXPECT_EQ(standIn.seen("ping count"), 1) << one.what;
  }
  standIn.drop();
  errorOf(Futures::urlRequest2({.url = standIn.url("/_rest/ping/echo"), .method = "POST"}));
  EXPECT_EQ(standIn.seen("ping POST echo"), 1);

  // The HTTP reply arrives in order and just its content is unusable, so the kind is Data and not
  // Network.
  standIn.talkNonsense();
  EXPECT_EQ(errorOf(Futures::loadJson(standIn.url("/_rest/ping/echo"))).kind, Error::Kind::Data);
  EXPECT_EQ(errorOf(Futures::loaderLoad(standIn.url("/cdn/a.png"))).kind, Error::Kind::Data);

  standIn.behave();
  valueOf(Futures::loadString(standIn.url("/cdn/a.svg")));  // leaves an open connection behind
  // The connection kept from the last load dies with the server. The client has to report that as
  // an error, and must open a new connection after the start.
  standIn.stop();
  EXPECT_EQ(errorOf(Futures::loadString(standIn.url("/cdn/a.svg"))).kind, Error::Kind::Network);
  standIn.start();
  EXPECT_FALSE(valueOf(Futures::loadString(standIn.url("/cdn/a.svg"))).isEmpty());
}

TEST_F(NetTest, AServersFarewellIsNoReply) {
  // Servers end a connection that was idle for long with a 408 that belongs to no request.
  QTcpServer server;
  server.listen(QHostAddress::LocalHost);
  int calls = 0, farewells = 0;
  QObject::connect(&server, &QTcpServer::newConnection, &server, [&] {
    QTcpSocket* socket = server.nextPendingConnection();
    QObject::connect(socket, &QTcpSocket::readyRead, socket, [&, socket] {
      if (!socket->peek(socket->bytesAvailable()).endsWith("body")) return;
      socket->readAll();
      ++calls;
      socket->write("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nOK");
      // By now the client has its reply and the connection is idle, so the 408 answers nothing
      // that was asked.
      QTimer::singleShot(100, socket, [&, socket] {
        socket->write("HTTP/1.1 408 Request Timeout\r\nConnection: close\r\n\r\n");
        socket->disconnectFromHost();
        ++farewells;
      });
    });
  });
  HttpRequest request{.url = QStringLiteral("http://127.0.0.1:%1/").arg(server.serverPort()),
                      .method = "POST",
                      .body = "body"};
  // The next call waits until the farewell is sent, because a client that reused the old
  // connection could take the 408 for its reply. That calls equals call shows that no request was
  // sent twice.
  for (int call = 1; call <= 3; ++call) {
    EXPECT_EQ(valueOf(Futures::urlRequest2(request))->urlLoader()->bytes(), "OK");
    EXPECT_EQ(calls, call);
    EXPECT_TRUE(wait([&] { return farewells == call; }));
  }
}

TEST_F(NetTest, SlowCallsDontHoldUpOthers) {
  standIn.hang("/cdn/stuck");
  int hanging = 0, settled = 0;
  auto load = [&](const QString& name, int& count) {
    Futures::loadByteArray(standIn.url(name)).then(owner.get(), [&] { ++count; }, [&] { ++count; });
  };
  // The stuck ones go first, so they are already waiting when the 200 others come. Those must all
  // settle while the 6 stay pending.
  for (int i = 0; i < 6; ++i) load("/cdn/stuck.svg", hanging);
  for (int i = 0; i < 200; ++i) load(QStringLiteral("/cdn/icon/%1.svg").arg(i), settled);
  EXPECT_TRUE(wait([&] { return settled == 200; }));
  EXPECT_EQ(hanging, 0);
  EXPECT_EQ(PendingWork::count(PendingWork::Outside), 6);

  // Even when all connections are held up, nobody waits for ever.
  driver.patience = 0.1;
  for (int i = 0; i < 60; ++i) load("/cdn/stuck.svg", hanging);
  load("/cdn/icon/late.svg", settled);
  // By now 66 calls were sent to the stuck address. With the short patience they have to make way,
  // so that the late one becomes the 201st to settle.
  driver.run(3);
  EXPECT_TRUE(wait([&] { return settled == 201; }));
}

TEST_F(NetTest, SilenceIsGivenUpAndSlownessIsNot) {
  Network::setLateness(nullptr);  // in real time
  QTcpServer server;
  server.listen(QHostAddress::LocalHost);
  QObject::connect(&server, &QTcpServer::newConnection, &server, [&] {
    QTcpSocket* socket = server.nextPendingConnection();
    socket->write("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\n");
    auto* drip = new QTimer(socket);
    // A byte every 400 ms makes 1.6 seconds for the 4 bytes. That is longer than the allowed
    // silence of 1 second, but no single pause is, so the load must succeed: the limit runs from
    // the last bytes, not from the start.
    QObject::connect(drip, &QTimer::timeout, socket, [=] { socket->write("."); });
    drip->start(400);
  });
  HttpRequest request{.url = QStringLiteral("http://127.0.0.1:%1/").arg(server.serverPort()),
                      .silence = 1};
  EXPECT_EQ(valueOf(Futures::urlRequest(request))->text(), "....");
  standIn.hang("stuck");
  request.url = standIn.url("/cdn/stuck.svg");
  EXPECT_EQ(errorOf(Futures::urlRequest(request)).kind, Error::Kind::Timeout);
}

TEST_F(NetTest, ADeadLineCostsOneCall) {
  Network::setLateness(nullptr);  // in real time
  // As when the machine changes its network, or wakes up: nobody hears of it, and only a new
  // connection gets through.
  QTcpServer server;
  server.listen(QHostAddress::LocalHost);
  int network = 0;
  QObject::connect(&server, &QTcpServer::newConnection, &server, [&] {
    QTcpSocket* socket = server.nextPendingConnection();
    // its keeps the number that network had when the connection was opened. Once network is
    // counted up, older connections still take requests but don't answer, as on a dead line.
    QObject::connect(socket, &QTcpSocket::readyRead, socket, [&, socket, its = network] {
      if (!socket->readAll().endsWith("\r\n\r\n") || its != network) return;
      QTimer::singleShot(200, socket, [socket] {
        socket->write("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nOK");
      });
    });
  });
  HttpRequest request{.url = QStringLiteral("http://127.0.0.1:%1/").arg(server.serverPort()),
                      .silence = 1};
  std::vector<Future<Ref<UrlLoader>>> screen;  // its pictures come over several connections
  for (int i = 0; i < 4; ++i) screen.push_back(Futures::urlRequest(request));
  for (const auto& picture : screen) EXPECT_EQ(valueOf(picture)->text(), "OK");
  ++network;
  // This call goes out on an old connection and ends in silence. The other old ones are just as
  // dead, so the client has to give them all up; if it dropped one alone, the next call could time
  // out as well.
  EXPECT_EQ(errorOf(Futures::urlRequest(request)).kind, Error::Kind::Timeout);
  EXPECT_EQ(valueOf(Futures::urlRequest(request))->text(), "OK");
}

TEST_F(NetTest, ClosedLoadersAreSilent) {
  standIn.delay(0.1, "slow");
  auto loader = make<UrlLoader>();
  QStringList heard;
  loader->sigComplete.add(owner.get(), [&] { heard << loader->url(); });
  loader->sigError.add(owner.get(), [&] { heard << "error"; });
  loader->load({.url = standIn.url("/cdn/slow.svg")});
  // The second load replaces the first, so just next.svg may be heard, although slow.svg was asked
  // for earlier.
  loader->load({.url = standIn.url("/cdn/next.svg")});
  EXPECT_TRUE(wait([&] { return !heard.isEmpty(); }));
  loader->load({.url = standIn.url("/cdn/slow.svg")});
  loader->dispose();
  EXPECT_EQ(PendingWork::count(PendingWork::Outside), 0);
  // Whoever asks after it is answered after it.
  bool isAnswered = false;
  auto later = make<UrlLoader>();
  later->sigComplete.add(owner.get(), [&] { isAnswered = true; });
  // The disposed loader asked for the same slow file before this one. Once this is answered, the
  // earlier answer would have come too, so heard can be trusted to be complete.
  later->load({.url = standIn.url("/cdn/slow.svg")});
  EXPECT_TRUE(wait([&] { return isAnswered; }));
  EXPECT_EQ(heard, QStringList(standIn.url("/cdn/next.svg")));
}

TEST_F(NetTest, RedirectsKeepSecretsAtHome) {
  CannedServer first, second;
  second.reply = "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nhere";
  HttpRequest request{.url = first.url(),
                      .method = "POST",
                      .headers = {{"Authorization", "OAuth secret"}, {"X-Other", "kept"}},
                      .body = "body"};

  // A 307 keeps the method and the body. The second server has another name and port, so
  // Authorization must stay behind while the other header goes along.
  first.reply = CannedServer::redirect(307, second.url("localhost"));
  auto result = valueOf(Futures::urlRequest2(request));
  EXPECT_EQ(result->urlLoader()->text(), "here");
  EXPECT_EQ(result->responseURL(), second.url("localhost"));
  EXPECT_TRUE(first.requests.value(0).contains("secret"));
  EXPECT_FALSE(second.requests.value(0).contains("secret"));
  EXPECT_TRUE(second.requests.value(0).startsWith("POST / "));
  EXPECT_TRUE(second.requests.value(0).contains("kept"));

  first.reply = CannedServer::redirect(302, second.url());
  valueOf(Futures::urlRequest2(request));
  // After a 302 the POST goes on as a GET. This is the second server's second request, hence the
  // index 1.
  EXPECT_TRUE(second.requests.value(1).startsWith("GET / "));

  first.requests.clear();
  first.reply = CannedServer::redirect(302, "/again");
  EXPECT_EQ(errorOf(Futures::urlRequest2(request)).kind, Error::Kind::Network);
  // The target redirects to itself, so the client sends the first request and 10 more and then
  // gives up. The list was cleared before, since it still held the two earlier requests.
  EXPECT_EQ(first.requests.size(), 11);
  EXPECT_FALSE(first.requests.last().contains("secret"));  // not even to the same server

  first.reply = CannedServer::redirect(302, "http://example.com/");
  EXPECT_EQ(errorOf(Futures::urlRequest2(request)).kind, Error::Kind::Network);
  EXPECT_EQ(errorOf(Futures::loadString("file:///etc/hostname")).kind, Error::Kind::Network);
}

TEST_F(NetTest, UnknownCertificatesAreRefused) {
  QTemporaryDir folder;
  QString key = folder.filePath("key"), certificate = folder.filePath("certificate");
  // The certificate is made out to localhost and signed by itself, so the name fits and the
  // unknown signer is the reason to refuse it. With -nodes the key has no password that openssl
  // would ask for.
  QStringList making{"req",           "-x509",   "-newkey", "rsa:2048", "-nodes",   "-subj",
                     "/CN=localhost", "-keyout", key,       "-out",     certificate};
  ASSERT_EQ(QProcess::execute("openssl", making), 0);
  QProcess server;
  server.start("openssl",
               {"s_server", "-www", "-accept", "127.0.0.1:0", "-key", key, "-cert", certificate});
  QByteArray said;
  // Port 0 lets the system choose, and openssl prints the choice in its ACCEPT line. The output
  // may come in pieces, so the line's end is awaited; otherwise the text after the last colon
  // could be half a number.
  while (!said.contains("ACCEPT") || !said.endsWith('\n')) {
    ASSERT_TRUE(server.waitForReadyRead(10'000));
    said += server.readAllStandardOutput();
  }
  QString port = said.mid(said.lastIndexOf(':') + 1).trimmed();
  Error error = errorOf(Futures::loadString("https://localhost:" + port + "/"));
  EXPECT_EQ(error.kind, Error::Kind::Network);
  EXPECT_TRUE(error.message.contains("certificate")) << error.message.toStdString();
  server.kill();
  server.waitForFinished();
}

TEST_F(NetTest, APictureFromOutsideIsASmallRasterOrAnError) {
  QString png = standIn.url("/cdn/cert_icon/first.png");
  QByteArray kept;
  auto keep = [&](const QByteArray& bytes) { kept = bytes; };
  EXPECT_EQ(errorOf(OutsidePicture::load(standIn.url("/cdn/icon/a.svg"), {}, keep)).kind,
            Error::Kind::Data);
  // The picture is 100 x 100, which is 10'000 pixels: a limit of 9999 refuses it, and 10'000
  // further down lets it pass.
  EXPECT_EQ(errorOf(OutsidePicture::load(png, {.pixels = 9999}, keep)).kind, Error::Kind::Data);
  EXPECT_EQ(errorOf(OutsidePicture::load(png, {.bytes = 50}, keep)).message,
            "the reply is too long");
  EXPECT_EQ(errorOf(OutsidePicture::load(standIn.url("/nowhere"), {}, keep)).code, 404);
  // None of the failures above may hand bytes to keep. Those from the successful load below must
  // be enough to decode the picture again.
  EXPECT_TRUE(kept.isEmpty());
  EXPECT_EQ(valueOf(OutsidePicture::load(png, {.pixels = 10'000}, keep))->width(), 100);
  EXPECT_EQ(valueOf(OutsidePicture::decode(kept))->width(), 100);
  // Only on this machine is one fetched by plain HTTP, whatever its server calls it.
  EXPECT_FALSE(errorOf(OutsidePicture::load("http://0.0.0.0:1/")).message.startsWith("not a safe"));
}

TEST_F(NetTest, ContentIsThereForEveryName) {
  struct Case {
    const char* name;
    QSizeF size;
  };
  for (const Case& one :
       {Case{"/icon/apple.svg", {66, 66}}, Case{"/item/wall/star.svg", {690, 193}},
        Case{"/travel/sea_wide.svg", {749, 372}}, Case{"/stamp/5.svg", {278, 240}},
        Case{"/cert_icon/first.png", {100, 100}}}) {
    for (const QString& base : {Servers::content(), Servers::contentBucket()}) {
      auto node = valueOf(Futures::loaderLoad(base + one.name));
      QSizeF size = node->boundsIn(*node).size();
      EXPECT_NEAR(size.width(), one.size.width(), 8) << one.name;
      EXPECT_NEAR(size.height(), one.size.height(), 8) << one.name;
    }
  }
  EXPECT_NE(valueOf(Futures::loadByteArray(standIn.url("/cdn/icon/a.svg"))),
            valueOf(Futures::loadByteArray(standIn.url("/cdn/icon/b.svg"))));
  for (const char* path : {"/cdn/script/none.tlk", "/cdn/..%2fserver.js", "/cdn/%00", "/nowhere"}) {
    EXPECT_EQ(errorOf(Futures::loadString(standIn.url(path))).code, 404) << path;
  }
}

TEST_F(NetTest, TheServerIsFoundWithItsKey) {
  const QUrl known("http://127.0.0.1/_rest/a%2Fb%20?c=%26#d"), other("http://127.0.0.1:8641/web");
  const QString server = qEnvironmentVariable("POMUL_SERVER");
  // Puts the server's address, with its key, in front of the rest as text, so the escapes stay. If
  // %2F became a plain slash, the path would gain a part, and a bare & would separate fields.
  auto placeOf = [&](const QString& address) {
    return known.toString(QUrl::FullyEncoded).replace("http://127.0.0.1", address);
  };
  EXPECT_EQ(Servers::placeOf(known).toString(QUrl::FullyEncoded), placeOf(server));
  EXPECT_EQ(Servers::placeOf(other), other);
}

TEST_F(NetTest, AnotherServerHereIsTheSameWithItsNextKey) {
  const QString known = "http://127.0.0.1:8641";
  for (const QString& key : {"/first", "/second"}) {
    Servers::set(known + key);
    // platform leaves the key out and placeOf puts it in. The second round shows that a new key
    // replaces the old one and isn't added to it.
    EXPECT_EQ(Servers::platform(), known + "/");
    // Its own answers name it as the game's own server is named.
    for (const QString& name : {known, QString("http://127.0.0.1")}) {
      EXPECT_EQ(Servers::placeOf(name + "/web"), known + key + "/web");
    }
  }
  Servers::set("https://game.example");
  EXPECT_EQ(Servers::placeOf(Servers::web()), QUrl("https://game.example/web/"));
}

TEST_F(NetTest, TheServerKeepsTimeAndItsState) {
  Value reply = resultOf(rpc("ping", "ping", R"([1,"ぽ"])"));
  EXPECT_EQ(reply["id"].toInt(), 7);
  EXPECT_EQ(reply["result"][1].toText(), "ぽ");
  // In JSON-RPC, -32601 means an unknown method and -32602 wrong params. The name constructor must
  // be as unknown as pong.
  EXPECT_EQ(resultOf(rpc("ping", "pong"))["error"]["code"].toInt(), -32601);
  EXPECT_EQ(resultOf(rpc("ping", "constructor"))["error"]["code"].toInt(), -32601);
  EXPECT_EQ(resultOf(rpc("ping", "count", "[1]"))["error"]["code"].toInt(), -32602);

  double before = resultOf(rpc("tamvelo/date", "getDateTime"))["result"].toNumber();
  driver.run(3600);
  // The server's clock follows the driver's: 3600 seconds add exactly 3'600'000 ms, and the real
  // time that the calls take adds nothing.
  EXPECT_EQ(resultOf(rpc("tamvelo/date", "getDateTime"))["result"].toNumber(), before + 3'600'000);

  resultOf(rpc("ping", "count"));
  standIn.stop();
  standIn.start();
  // 2 means that the count survived the restart and that the call refused for its params wasn't
  // counted.
  EXPECT_EQ(resultOf(rpc("ping", "count"))["result"].toInt(), 2);
}

TEST_F(NetTest, FilesAreReadAndReplacedWhole) {
  QTemporaryDir folder;
  QString path = folder.filePath("note");
  // The text is copied into the function, which may run after write has returned.
  auto write = [&](const QByteArray& text) {
    return Futures::writeFile(path, [=](QIODevice& file) { file.write(text); });
  };
  auto read = [&] { return valueOf(Futures::openFile(path))->readAll(); };
  int written = 0;
  write("pomul").then(owner.get(), [&] { ++written; });
  EXPECT_TRUE(wait([&] { return written == 1; }));
  write("PO").then(owner.get(), [&] { ++written; });
  EXPECT_TRUE(wait([&] { return written == 2; }));
  // Writing begins at the front and leaves what lies beyond, so PO over pomul gives POmul.
  EXPECT_EQ(read(), "POmul");
  auto broken = Futures::writeFile(path, [](QIODevice& file) {
    file.write("half");
    throw std::runtime_error("no more");
  });
  std::optional<Error> error;
  broken.onError(owner.get(), [&](const Error& found) { error = found; });
  driver.run(0.1);
  ASSERT_TRUE(error);
  EXPECT_EQ(error->message, "no more");
  // Half of the work was done before the throw, yet the old content stands, and the exception's
  // message has reached the future's error.
  EXPECT_EQ(read(), "POmul");
  EXPECT_EQ(errorOf(Futures::openFile(folder.filePath("none"))).kind, Error::Kind::File);
}

}  // namespace
