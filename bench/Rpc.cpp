#include <time.h>

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QTemporaryDir>

#include "Measures.h"
#include "platform/files/Files.h"
#include "platform/time/Clock.h"
#include "platform/window/Application.h"
#include "quorbi/Quorbi.h"
#include "quorbi/rpc/QuorbiRpc.h"
#include "support/StandIn.h"

namespace {

struct Line {
  int id = 0;
  QString name, text;
  FIELDS(id, name, text)
};
struct PingRpc : QuorbiRpc {
  QString name() const override { return "ping"; }
};

constexpr int Lines = 110;  // 10 KB

/// A signed-in player at a server of this machine.
struct SignedIn {
  // Members are built in this order and destroyed in reverse, so the arguments exist before the
  // application that gets them, and outlive it.
  int argc = 1;
  char name[6] = "pomul";
  char* argv[2] = {name, nullptr};
  QTemporaryDir folder;
  Application application{argc, argv, {.screen = {960, 640}, .hidden = true}};
  StandIn standIn;
  Ref<PingRpc> ping = make<PingRpc>();
  int settled = 0;

  SignedIn() {
    Files::setRoot(folder.path());
    auto quorbi = Quorbi::init({.id = "Tamvelo"});
    quorbi->wire(ping.get());
    quorbi->connect().then(
        ping.get(), [this] { ++settled; },
        [](const Error& error) { qFatal("%s", qUtf8Printable(error.toString())); });
    waitFor(1);
  }
  void waitFor(int count) {
    // Nothing else turns the game's clock here, and some steps of a call wait for its next turn.
    while (settled < count) {
      if (!Clock::runUntil(Clock::now()))
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    }
    // Starting again from zero lets the next wait count only its own answers, so a caller must
    // wait for all the calls it has made.
    settled = 0;
  }
  void call() {
    ping->call<std::vector<Line>>("records", Lines)
        .then(
            ping.get(),
            [this](const std::vector<Line>& lines) {
              if (lines.size() != Lines) std::abort();
              ++settled;
            },
            [] { std::abort(); });
  }
};

// Time in which the thread sleeps isn't counted. 2 s and 5,000,000 ns give 2005 ms.
double threadMs() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
}

/// What one call costs the thread on which the game runs, and how often the server hears of it.
std::vector<Figure> measureCall() {
  SignedIn player;
  std::vector<double> times;
  player.standIn.behave();
  for (int i = 0; i < 300; ++i) {
    double before = threadMs();
    player.call();
    player.waitFor(1);
    times.push_back(threadMs() - before);
  }
  // This puts in place 150 the value that sorting would put there, without sorting the rest.
  std::nth_element(times.begin(), times.begin() + 150, times.end());
  return {{"rpc.call", times[150], "ms"},
          {"rpc.call.trips", player.standIn.seen("ping records") / 300.0, ""}};
}

std::vector<Figure> measureMany() {
  SignedIn player;
  auto settle = [&] {
    QElapsedTimer time;
    time.start();
    for (int i = 0; i < 200; ++i) player.call();
    player.waitFor(200);
    return time.nsecsElapsed() / 1e9;
  };
  // The undisturbed figure has to come first, because `hang` and the extra connections below stay
  // in effect for the second one.
  double alone = settle();
  player.standIn.hang("people");
  for (int i = 0; i < 6; ++i) Quorbi::current()->connect(true);
  return {{"rpc.200", alone, "s"}, {"rpc.200.hanging", settle(), "s"}};
}

const bool added = [] {
  measures()["rpc.call"] = measureCall;
  measures()["rpc.200"] = measureMany;
  return true;
}();

}  // namespace
