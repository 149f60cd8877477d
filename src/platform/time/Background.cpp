#include "platform/time/Background.h"

#include <time.h>

#include <QCoreApplication>
#include <QSemaphore>
#include <QThread>
#include <QThreadPool>
#include <unordered_map>

#include "platform/base/Guard.h"
#include "platform/time/PendingWork.h"

namespace {

struct Job {
  std::function<void(std::any&)> done;
  PendingWork work{PendingWork::Outside};
};

/// Stays on the main thread, since what waits for a result holds references.
std::unordered_map<std::uint64_t, Job>& jobs() {
  static auto* all = new std::unordered_map<std::uint64_t, Job>;
  return *all;
}

/// Lives on the main thread as long as the program does.
QObject* mainThread() {
  static auto* object = [] {
    auto* made = new QObject;
    made->moveToThread(QCoreApplication::instance()->thread());
    return made;
  }();
  return object;
}

double threadMs() {
  timespec spent{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &spent);
  return spent.tv_sec * 1000.0 + spent.tv_nsec / 1e6;
}

thread_local double awaitedMs = 0;

}  // namespace

void Background::await(const std::function<void()>& work) {
  QSemaphore done;
  double spent = 0;
  QThreadPool::globalInstance()->start([&] {
    double before = threadMs();
    work();
    spent = threadMs() - before;
    done.release();
  });
  done.acquire();
  awaitedMs += spent;
}

double Background::busyMs() {
  return threadMs() + awaitedMs;
}

void Background::toMain(std::function<void()> call) {
  QMetaObject::invokeMethod(mainThread(), std::move(call), Qt::QueuedConnection);
}

void Background::start(std::function<std::any()> work, std::function<void(std::any&)> done) {
  static std::uint64_t last = 0;
  std::uint64_t number = ++last;
  jobs().emplace(number, Job{std::move(done)});
  QThreadPool::globalInstance()->start([number, work = std::move(work)] {
    auto result = std::make_shared<std::any>(work());
    toMain([number, result] {
      auto job = jobs().extract(number);
      Guard::run("background", [&] { job.mapped().done(*result); });
    });
  });
}
