#include "support/StandIn.h"

#include <QJsonDocument>
#include <QTcpSocket>
#include <QUrl>
#include <stdexcept>

#include "platform/driver/Driver.h"
#include "platform/files/Assets.h"
#include "platform/net/Servers.h"
#include "platform/time/Clock.h"

namespace {

constexpr int PatienceMs = 20'000;

}  // namespace

StandIn::StandIn() : dateAtStart_(Clock::epochMs() - Clock::now()) {
  process_.setProcessChannelMode(QProcess::ForwardedErrorChannel);
  QObject::connect(&process_, &QProcess::readyReadStandardOutput, &process_, [this] { answer(); });
  start();
}

StandIn::~StandIn() {
  stop();
}

void StandIn::start() {
  // After a stop the server comes back at the address that the game knows.
  QString port = QString::number(QUrl(address_).port());
  process_.start("node", {Assets::path("art") + "/../../standin/server.js", "--attached",
                          "--ask-date", "--port", port, "--state", folder_.filePath("state.json")});
  while (!process_.canReadLine()) {
    if (!process_.waitForReadyRead(PatienceMs)) {
      throw std::runtime_error("the stand-in server doesn't start");
    }
  }
  address_ = QString::fromUtf8(process_.readLine()).trimmed();
  Servers::set(address_);
}

void StandIn::stop() {
  process_.closeWriteChannel();
  if (!process_.waitForFinished(PatienceMs)) process_.kill();
  Driver::awaitHeldCalls();
}

void StandIn::answer() {
  while (process_.canReadLine()) {
    if (process_.peek(4) == "held") {
      process_.readLine();
      Driver::noteHeldCall();
      continue;
    }
    if (process_.peek(5) != "date?") return;  // the address, which `start` reads
    process_.readLine();
    process_.write(QByteArray::number(std::llround(dateAtStart_ + Clock::now())) + "\n");
  }
}

void StandIn::setDate(const QDateTime& date) {
  dateAtStart_ = date.toMSecsSinceEpoch() - Clock::now();
}

QJsonObject StandIn::control(const QByteArray& method, const QByteArray& body,
                             const QByteArray& what) const {
  // Not by the game's own client: that is what is being tested, and this waits for the answer.
  QTcpSocket socket;
  socket.connectToHost("127.0.0.1", static_cast<quint16>(QUrl(address_).port()));
  socket.write(method + " /_control/" + what + " HTTP/1.1\r\nHost: localhost\r\nContent-Length: " +
               QByteArray::number(body.size()) + "\r\n\r\n" + body);
  while (socket.state() != QAbstractSocket::UnconnectedState) {
    if (!socket.waitForReadyRead(PatienceMs)) break;
  }
  QByteArray reply = socket.readAll();
  if (!reply.startsWith("HTTP/1.1 200")) throw std::runtime_error("the server isn't there");
  qsizetype from = reply.indexOf('{'), to = reply.lastIndexOf('}');
  return QJsonDocument::fromJson(reply.mid(from, to - from + 1)).object();
}

void StandIn::trouble(QJsonObject rule, const QString& what) {
  if (!what.isEmpty()) rule["match"] = what;
  rules_.prepend(rule);
  control("POST", QJsonDocument(rules_).toJson());
}

void StandIn::behave() {
  rules_ = {};
  control("POST", "[]");
}

void StandIn::changeRules(const QJsonObject& rules) {
  control("POST", QJsonDocument(rules).toJson(), "rules");
}

void StandIn::delay(double seconds, const QString& what) {
  trouble({{"delay", seconds * 1000}}, what);
}
void StandIn::fail(int status, const QString& what) {
  trouble({{"status", status}}, what);
}
void StandIn::hang(const QString& what) {
  trouble({{"hang", true}}, what);
}
void StandIn::hold(const QString& what) {
  trouble({{"hold", true}}, what);
}
void StandIn::release() {
  behave();
  Driver::awaitHeldCalls();
}
void StandIn::cut(int bytes, const QString& what) {
  trouble({{"cut", bytes}}, what);
}
void StandIn::drop(const QString& what) {
  trouble({{"cut", "all"}}, what);
}
void StandIn::talkNonsense(const QString& what) {
  trouble({{"nonsense", true}}, what);
}

int StandIn::seen(const QString& name) const {
  return control("GET", {})["seen"].toObject()[name].toInt();
}
