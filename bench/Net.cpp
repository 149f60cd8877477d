#include <QCoreApplication>
#include <QElapsedTimer>

#include "Measures.h"
#include "async/Futures.h"
#include "platform/window/Application.h"
#include "support/StandIn.h"

namespace {

class Caller : public Object {};

/// Seconds until 200 calls of 10 KB have settled, while some others never get an answer.
double settle(StandIn& standIn, int hanging) {
  auto owner = make<Caller>();
  int settled = 0;
  QElapsedTimer time;
  time.start();
  for (int i = 0; i < hanging; ++i) Futures::loadByteArray(standIn.url("/cdn/stuck"));
  HttpRequest request{.url = standIn.url("/_rest/ping/echo"),
                      .method = "POST",
                      .headers = {},
                      .body = QByteArray(10'000, 'x')};
  for (int i = 0; i < 200; ++i) {
    Futures::urlRequest2(request).then(owner.get(), [&] { ++settled; }, [] { std::abort(); });
  }
  while (settled < 200) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
  return time.nsecsElapsed() / 1e9;
}

}  // namespace

/// The first load of a game, when no connection is open yet, and one beside six dead calls.
static const bool net = [] {
  measures()["net.200"] = [] {
    int argc = 1;
    char name[] = "pomul";
    char* argv[] = {name, nullptr};
    Application application(argc, argv, {.screen = {960, 640}, .hidden = true});
    StandIn standIn;
    standIn.hang("stuck");
    double first = settle(standIn, 0);
    return std::vector<Figure>{{"net.200", first, "s"},
                               {"net.200.hanging", settle(standIn, 6), "s"}};
  };
  return true;
}();
