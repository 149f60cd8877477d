#include "platform/net/Network.h"

#include <QCoreApplication>
#include <QHostAddress>
#include <QNetworkAccessManager>
#include <QNetworkInterface>
#include <QNetworkProxyFactory>
#include <QNetworkReply>
#include <QThread>
#include <deque>
#include <unordered_map>

#include "platform/base/ClassInfo.h"
#include "platform/base/Guard.h"
#include "platform/net/Servers.h"
#include "platform/time/Background.h"
#include "platform/time/Clock.h"
#include "platform/time/PendingWork.h"

namespace {

constexpr int PerLane = 6;  // Qt opens no more connections to a host for one access manager
constexpr size_t UsualLanes = 4;
constexpr int MostRedirects = 10;
constexpr double PatienceInLine = 2;  // seconds

/// A proxy that the machine prescribes is for the outside world.
class Proxies : public QNetworkProxyFactory {
  QList<QNetworkProxy> queryProxy(const QNetworkProxyQuery& query) override {
    if (Network::isLoopback(query.peerHostName())) return {QNetworkProxy::NoProxy};
    return systemProxyForQuery(query);
  }
};

/// A body that can be read once. When a connection breaks before the reply, Qt sends the call anew,
/// and the player would buy the same thing twice. Without its body the second call fails.
class BodyToSendOnce : public QIODevice {
 public:
  BodyToSendOnce(QByteArray bytes, QObject* parent) : QIODevice(parent), bytes_(std::move(bytes)) {
    open(ReadOnly | Unbuffered);
  }
  qint64 size() const override { return bytes_.size(); }
  /// Qt calls this for some redirects too, and gives their reply up when it fails.
  bool reset() override {
    spent_ = true;
    return !bytes_.isEmpty() && seek(0);
  }

 protected:
  qint64 readData(char* to, qint64 most) override {
    if (spent_) return -1;
    qint64 count = std::min<qint64>(most, bytes_.size() - pos());
    std::copy_n(bytes_.constData() + pos(), count, to);
    return count;
  }
  qint64 writeData(const char*, qint64) override { return -1; }

 private:
  QByteArray bytes_;
  bool spent_ = false;
};

/// One of Qt's access managers. Each has six connections to a host, and a slow call keeps one of
/// them busy; so the calls are spread over several. One lives until its last call has ended.
struct Lane : QNetworkAccessManager {
  Lane() { setProxyFactory(new Proxies); }
  QHash<QString, int> busy;  // calls under way, by host
};

struct Transfer {
  HttpRequest request;
  QUrl url;
  int redirects = 0;
  int farewells = 0;
  bool tooLong = false;
  std::shared_ptr<Lane> lane;  // none while it waits for one
  QNetworkReply* reply = nullptr;
};

/// Lives on the network's thread.
class Worker : public QObject {
 public:
  void start(Network::Call call, const HttpRequest& request) {
    transfers_[call] = {.request = request, .url = QUrl(request.url)};
    enter(call);
  }

  void stop(Network::Call call) {
    auto at = transfers_.find(call);
    if (at == transfers_.end()) return;
    Transfer transfer = std::move(at->second);
    transfers_.erase(at);
    if (transfer.reply) {
      transfer.reply->disconnect(this);
      transfer.reply->abort();
      transfer.reply->deleteLater();
    }
    leave(transfer);
  }

  /// When every lane is held up, a further one opens for those who have waited too long.
  void hurry(Network::Call call) {
    auto at = transfers_.find(call);
    if (at == transfers_.end() || at->second.lane) return;
    openLane();
    admit();
  }

 private:
  static QString host(const Transfer& transfer) { return transfer.url.authority(); }

  void enter(Network::Call call) {
    const QUrl& url = transfers_[call].url;
    if (url.scheme() != "https" && !(url.scheme() == "http" && Network::isLoopback(url.host()))) {
      return end(call, {.url = url.toString(), .failure = "not a safe address: " + url.host()});
    }
    // The machine has changed its network, and its connections may be dead without a word.
    QList<QHostAddress> now = QNetworkInterface::allAddresses();
    if (std::exchange(addresses_, now) != now) lanes_.clear();
    line_.push_back(call);
    admit();
  }

  void admit() {
    std::deque<Network::Call> still;
    for (Network::Call call : std::exchange(line_, {})) {
      auto at = transfers_.find(call);
      if (at == transfers_.end()) continue;
      if (auto lane = freeLane(host(at->second))) {
        at->second.lane = lane;
        ++lane->busy[host(at->second)];
        send(call, at->second);
      } else {
        still.push_back(call);
      }
    }
    line_ = std::move(still);
  }

  std::shared_ptr<Lane> freeLane(const QString& host) {
    for (const auto& lane : lanes_) {
      if (lane->busy.value(host) < PerLane) return lane;
    }
    return lanes_.size() < UsualLanes ? openLane() : nullptr;
  }

  std::shared_ptr<Lane> openLane() { return lanes_.emplace_back(std::make_shared<Lane>()); }

  void leave(Transfer& transfer) {
    if (!transfer.lane) return;
    --transfer.lane->busy[host(transfer)];
    transfer.lane.reset();
    admit();
  }

  void send(Network::Call call, Transfer& transfer) {
    QNetworkRequest request(Servers::placeOf(transfer.url));
    request.setAttribute(QNetworkRequest::RedirectPolicyAttribute,
                         QNetworkRequest::ManualRedirectPolicy);
    // Over HTTP/2 all calls share a connection, and Qt loses some when the server ends it.
    request.setAttribute(QNetworkRequest::Http2AllowedAttribute, false);
    // The lanes' cookies would differ, and the game needs none.
    for (auto attribute :
         {QNetworkRequest::CookieLoadControlAttribute, QNetworkRequest::CookieSaveControlAttribute,
          QNetworkRequest::AuthenticationReuseAttribute}) {
      request.setAttribute(attribute, QNetworkRequest::Manual);
    }
    request.setTransferTimeout(transfer.request.silence * 1000);
    for (const auto& [name, value] : transfer.request.headers) {
      request.setRawHeader(name.toLatin1(), value.toUtf8());
    }
    QByteArray verb = transfer.request.method.toUpper().toLatin1();
    Lane& lane = *transfer.lane;
    if (verb == "GET" || verb == "HEAD" || transfer.request.mayRepeat) {
      transfer.reply = lane.sendCustomRequest(request, verb, transfer.request.body);
    } else {
      auto* body = new BodyToSendOnce(transfer.request.body, this);
      transfer.reply = lane.sendCustomRequest(request, verb, body);
      body->setParent(transfer.reply);
    }
    connect(transfer.reply, &QNetworkReply::downloadProgress, this,
            [call](qint64 loaded, qint64 total) { reportProgress(call, loaded, total); });
    connect(transfer.reply, &QNetworkReply::readyRead, this, [&transfer] {
      if (transfer.reply->bytesAvailable() <= transfer.request.maxReplyBytes) return;
      transfer.tooLong = true;
      transfer.reply->abort();
    });
    connect(transfer.reply, &QNetworkReply::finished, this, [this, call] { finished(call); });
  }

  /// A server ends a connection that was idle for long with a 408, and Qt takes that for the reply
  /// to the next call. Nothing was carried out, so the call may go out again.
  static bool isFarewell(const QNetworkReply& reply) {
    return reply.attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt() == 408 &&
           reply.rawHeader("Connection").toLower() == "close";
  }

  void finished(Network::Call call) {
    Transfer& transfer = transfers_[call];
    QNetworkReply* from = transfer.reply;
    from->deleteLater();
    from->disconnect(this);
    transfer.reply = nullptr;
    // Qt isn't done with the reply yet, which would go with its lane.
    QMetaObject::invokeMethod(this, [lane = transfer.lane] {}, Qt::QueuedConnection);
    if (transfer.tooLong) {
      return end(call, {.url = transfer.url.toString(), .failure = "the reply is too long"});
    }
    if (isFarewell(*from) && ++transfer.farewells <= PerLane) return send(call, transfer);

    HttpReply reply;
    reply.status = from->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    reply.url = transfer.url.toString(QUrl::FullyEncoded);
    for (const auto& [name, value] : from->rawHeaderPairs()) {
      reply.headers.emplace_back(QString::fromLatin1(name), QString::fromUtf8(value));
    }
    reply.body = from->readAll();
    // From 201 on, Qt's errors say no more than the status does.
    bool isWhole = from->error() == QNetworkReply::NoError ||
                   (from->error() >= QNetworkReply::ContentAccessDenied && reply.status >= 400);
    if (!isWhole) {
      reply.failure = from->errorString();
      // The line may be dead, and then each connection would cost a call to find out. Those under
      // way may yet be answered; all further calls get new ones.
      if (std::ranges::count(lanes_, transfer.lane)) lanes_.clear();
    }
    // Nobody else ends a call in this way and still listens.
    reply.isSilence = from->error() == QNetworkReply::OperationCanceledError ||
                      from->error() == QNetworkReply::TimeoutError;

    QUrl next = QUrl::fromEncoded(from->rawHeader("Location"));
    static const QList<int> moved{301, 302, 303, 307, 308};
    if (isWhole && moved.contains(reply.status) && !next.isEmpty()) {
      return redirect(call, transfer.url.resolved(next), std::move(reply));
    }
    end(call, std::move(reply));
  }

  void redirect(Network::Call call, const QUrl& next, HttpReply reply) {
    Transfer& transfer = transfers_[call];
    if (++transfer.redirects > MostRedirects) {
      reply.failure = "too many redirects";
    } else if (transfer.url.scheme() == "https" && next.scheme() != "https") {
      reply.failure = "redirected to an address that isn't safe";
    }
    if (!reply.failure.isEmpty()) return end(call, std::move(reply));

    HttpRequest& request = transfer.request;
    auto drop = [&request](const QStringList& names) {
      std::erase_if(request.headers, [&](const auto& header) {
        return names.contains(header.first, Qt::CaseInsensitive);
      });
    };
    drop({"authorization", "cookie"});
    bool isPost = request.method.compare("post", Qt::CaseInsensitive) == 0;
    if (reply.status == 303 || (isPost && reply.status < 303)) {
      if (request.method.compare("head", Qt::CaseInsensitive) != 0) request.method = "GET";
      request.body.clear();
      drop({"content-type", "content-length"});
    }
    leave(transfer);
    transfer.url = next;
    enter(call);
  }

  void end(Network::Call call, HttpReply reply);
  static void reportProgress(Network::Call call, qint64 loaded, qint64 total);

  std::unordered_map<Network::Call, Transfer> transfers_;
  std::deque<Network::Call> line_;
  std::vector<std::shared_ptr<Lane>> lanes_;  // for further calls
  QList<QHostAddress> addresses_;             // of this machine
};

/// The main thread's side.
struct Pending {
  Network::Listener listener;
  Clock::Timer hurry = 0;
  std::optional<PendingWork> work{PendingWork::Outside};
  double silence = 0, lateness = 0;
};

std::function<double(const HttpRequest&)>& latenessOf() {
  static std::function<double(const HttpRequest&)> ask;
  return ask;
}

/// Timers need an owner; this one is never disposed of.
class TimerOwner : public Object {};
Object* timerOwner() {
  static auto* owner = new Ref<Object>(make<TimerOwner>());
  return owner->get();
}

struct Office {
  QThread thread;
  Worker* worker = new Worker;
  std::unordered_map<Network::Call, Pending> pending;
};
Office* office = nullptr;

void closeOffice() {
  office->thread.quit();
  office->thread.wait();
  delete std::exchange(office, nullptr);
}

Office& openOffice() {
  if (office) return *office;
  office = new Office;
  office->thread.setObjectName("network");
  office->worker->moveToThread(&office->thread);
  QObject::connect(&office->thread, &QThread::finished, office->worker, &QObject::deleteLater);
  office->thread.start();
  qAddPostRoutine(closeOffice);
  return *office;
}

template <class F>
void tellWorker(F call) {
  QMetaObject::invokeMethod(office->worker, std::move(call), Qt::QueuedConnection);
}

void deliver(Network::Call call, HttpReply reply) {
  if (!office || !office->pending.contains(call)) return;
  Pending& waiting = office->pending[call];
  Clock::stop(waiting.hurry);
  if (double seconds = std::exchange(waiting.lateness, 0); seconds > 0) {
    if (seconds > waiting.silence) {
      reply = {.url = reply.url, .failure = "the server is silent", .isSilence = true};
    }
    waiting.work.reset();
    waiting.hurry = Clock::after(timerOwner(), std::min(seconds, waiting.silence),
                                 [call, reply = std::move(reply)] { deliver(call, reply); });
    return;
  }
  auto pending = office->pending.extract(call);
  Guard::run("reply", [&] { pending.mapped().listener.onEnd(std::move(reply)); });
}

void Worker::end(Network::Call call, HttpReply reply) {
  auto at = transfers_.find(call);
  Transfer transfer = std::move(at->second);
  transfers_.erase(at);
  leave(transfer);
  Background::toMain(
      [call, reply = std::move(reply)]() mutable { deliver(call, std::move(reply)); });
}

void Worker::reportProgress(Network::Call call, qint64 loaded, qint64 total) {
  Background::toMain([call, loaded, total] {
    if (!office) return;
    auto at = office->pending.find(call);
    if (at == office->pending.end()) return;
    auto listener = at->second.listener.onProgress;
    Guard::run("reply", [&] { listener(double(loaded), double(std::max<qint64>(total, 0))); });
  });
}

}  // namespace

Network::Call Network::start(const HttpRequest& request, Listener listener) {
  static Call last = 0;
  Call call = ++last;
  Pending& pending = openOffice().pending[call];
  pending.listener = std::move(listener);
  pending.silence = request.silence;
  HttpRequest sent = request;
  if (latenessOf()) {
    pending.lateness = latenessOf()(request);
    // Where servers are made late on purpose, no busy machine counts as a silent one.
    sent.silence = HttpRequest().silence;
  }
  pending.hurry = Clock::after(timerOwner(), PatienceInLine, [call] {
    if (office) tellWorker([call, worker = office->worker] { worker->hurry(call); });
  });
  tellWorker(
      [call, sent = std::move(sent), worker = office->worker] { worker->start(call, sent); });
  return call;
}

void Network::stop(Call call) {
  if (!office) return;
  auto pending = office->pending.extract(call);
  if (!pending) return;
  Clock::stop(pending.mapped().hurry);
  tellWorker([call, worker = office->worker] { worker->stop(call); });
}

bool Network::isLoopback(const QString& host) {
  return host == "localhost" || QHostAddress(host).isLoopback();
}

int Network::callsUnderWay() {
  return office ? static_cast<int>(office->pending.size()) : 0;
}

void Network::setLateness(std::function<double(const HttpRequest&)> lateness) {
  latenessOf() = std::move(lateness);
}
