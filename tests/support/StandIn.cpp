#include "support/StandIn.h"

#include <QDeadlineTimer>
#include <QJsonDocument>
#include <QTcpSocket>
#include <stdexcept>

#include "platform/driver/Driver.h"
#include "platform/files/Assets.h"
#include "platform/net/Network.h"
#include "platform/time/Clock.h"

namespace {

constexpr int PatienceMs = 20'000;

}  // namespace

// Whatever the clock does, `dateAtStart_ + Clock::now()` is the server's date in milliseconds.
// Skipped time thus moves the server's date along with the game's.
StandIn::StandIn() : dateAtStart_(Clock::epochMs() - Clock::now()) {
  // It calls nobody, and reading these would be a good part of its start.
  QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
  environment.remove("NODE_EXTRA_CA_CERTS");
  process_.setProcessEnvironment(environment);
  process_.setProcessChannelMode(QProcess::ForwardedErrorChannel);
  QObject::connect(&process_, &QProcess::readyReadStandardOutput, &process_, [this] { answer(); });
  Network::setLateness([this](const HttpRequest& request) { return latenessOf(request); });
  start();
}

StandIn::~StandIn() {
  // The callback holds `this`, so it has to go before the object does.
  Network::setLateness(nullptr);
  stop();
}

void StandIn::start() {
  // Its dice fall the same way in every run, and it doesn't live long enough for the optimiser.
  process_.start("node", {"--random-seed=1", "--no-opt",
                          Assets::path("art") + "/../../standin/server.js", "--attached",
                          "--ask-date", "--state", folder_.filePath("state.json")});
  // Output may arrive without a whole line, so this waits again until there is one.
  while (!process_.canReadLine()) {
    if (!process_.waitForReadyRead(PatienceMs)) {
      throw std::runtime_error("the stand-in server doesn't start");
    }
  }
  // As `./play` tells its game.
  QByteArray address = process_.readLine().trimmed();
  qputenv("POMUL_SERVER", address);
  address_ = QUrl(address);
}

void StandIn::stop() {
  // The end of its input is the sign for the server to finish; it is killed if it is still there
  // after the wait.
  process_.closeWriteChannel();
  if (!process_.waitForFinished(PatienceMs)) process_.kill();
  Driver::awaitHeldCalls();
}

void StandIn::answer() {
  while (process_.canReadLine()) {
    // Peeking tells the kind of line without taking it, so that one not meant for this method
    // stays to be read elsewhere.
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
  // Set to 100000 when the clock shows 5000, this keeps 95000; at 8000 the server is told 103000.
  dateAtStart_ = date.toMSecsSinceEpoch() - Clock::now();
}

QJsonObject StandIn::ask(const QByteArray& method, const QByteArray& path, const QByteArray& body,
                         const QByteArray& token) const {
  QTcpSocket socket;
  socket.connectToHost("127.0.0.1", static_cast<quint16>(address_.port()));
  // In this version the reply comes in one piece, and the connection ends with it.
  socket.write(method + " " + address_.path().toUtf8() + path +
               " HTTP/1.0\r\nHost: " + address_.authority().toUtf8() +
               "\r\nAuthorization: OAuth " + token +
               "\r\nContent-Length: " + QByteArray::number(body.size()) + "\r\n\r\n" + body);
  socket.waitForConnected(PatienceMs);
  QDeadlineTimer deadline(PatienceMs);
  // The server closes the connection after its reply, which ends the loop. The short waits let the
  // process's pipe have its turn in between.
  while (socket.state() != QAbstractSocket::UnconnectedState && !deadline.hasExpired()) {
    socket.waitForReadyRead(1);
    // The server may need the date before it can answer.
    if (process_.waitForReadyRead(0)) process_.waitForBytesWritten(PatienceMs);
  }
  QByteArray reply = socket.readAll();
  QByteArray answer = reply.mid(reply.indexOf("\r\n\r\n") + 4);
  if (reply.isEmpty()) throw std::runtime_error("the server isn't there");
  // Any other status becomes an exception with the reply's body as its message.
  if (!reply.startsWith("HTTP/1.1 200")) throw std::runtime_error(answer.toStdString());
  return QJsonDocument::fromJson(answer).object();
}

QJsonObject StandIn::control(const QByteArray& method, const QByteArray& body,
                             const QByteArray& what) const {
  return ask(method, "/_control/" + what, body);
}

void StandIn::replyInOrder() {
  // Above zero, this makes `latenessOf` add a little with each request, so that of two sent at the
  // same moment the later one is also answered later.
  usualLateness_ = 0.02;
}

double StandIn::latenessOf(const HttpRequest& request) {
  if (usualLateness_ > 0) usualLateness_ += 1e-8;
  // The lateness has grown before this, so the order holds for requests that no rule slows.
  if (slow_.empty()) return usualLateness_;
  QString name = QUrl(request.url).path();
  // These calls share their path, so the method from the body is added for rules to match on.
  if (name.startsWith("/_jsonrpc/")) {
    name += " " + QJsonDocument::fromJson(request.body)["method"].toString();
  }
  for (const auto& [what, seconds, isUneven] : slow_) {
    // The first match decides and new rules are put in front, so the latest one wins.
    if (!name.contains(what)) continue;
    // The dice give a share from 0 to 0.99: with 2 seconds and a throw of 150, half of it, 1
    // second, is added.
    return usualLateness_ + (isUneven ? seconds * (dice_() % 100) / 100 : seconds);
  }
  return usualLateness_;
}

void StandIn::slow(double seconds, const QString& what) {
  slow_.insert(slow_.begin(), {what, seconds, false});
}

void StandIn::slowUnevenly(double mostSeconds, const QString& what) {
  slow_.insert(slow_.begin(), {what, mostSeconds, true});
}

void StandIn::trouble(QJsonObject rule, const QString& what) {
  if (!what.isEmpty()) rule["match"] = what;
  // The newest rule goes in front, and the whole list is sent again each time.
  rules_.prepend(rule);
  control("POST", QJsonDocument(rules_).toJson());
}

// Takes back delays and troubles on both sides, but leaves `usualLateness_` and what `changeRules`
// has set.
void StandIn::behave() {
  rules_ = {};
  slow_.clear();
  control("POST", "[]");
}

void StandIn::changeRules(const QJsonObject& rules) {
  control("POST", QJsonDocument(rules).toJson(), "rules");
}

void StandIn::setState(const QJsonObject& state) {
  control("POST", QJsonDocument(state).toJson(), "state");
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
  // The rules go before the wait, which would otherwise begin with the holding rule still in
  // force.
  behave();
  Driver::awaitHeldCalls();
}
void StandIn::cut(int bytes, const QString& what) {
  trouble({{"cut", bytes}}, what);
}
void StandIn::drop(const QString& what, int times) {
  QJsonObject rule{{"cut", "all"}};
  // With `times` at 0 the rule carries no count.
  if (times > 0) rule["times"] = times;
  trouble(rule, what);
}
void StandIn::talkNonsense(const QString& what) {
  trouble({{"nonsense", true}}, what);
}

int StandIn::seen(const QString& name) const {
  // A name that the server hasn't counted gives 0.
  return control("GET", {})["seen"].toObject()[name].toInt();
}

int StandIn::seenCalls() const {
  const QJsonObject seen = control("GET", {})["seen"].toObject();
  int calls = 0;
  for (auto one = seen.begin(); one != seen.end(); ++one) {
    // Names that begin with a slash are left out: of {"/a": 2, "b": 3} the sum is 3.
    if (!one.key().startsWith('/')) calls += one.value().toInt();
  }
  return calls;
}

QStringList StandIn::doneTwice() const {
  return control("GET", {})["twice"].toVariant().toStringList();
}
