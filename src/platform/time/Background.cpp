#include "platform/time/Background.h"

#include <QCoreApplication>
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

/// Not Qt's common threads: a frame waits for those, and would wait for this work with them.
QThreadPool& threads() {
  static auto* pool = [] {
    // Before the application goes, to which the work reports.
    qAddPostRoutine([] { threads().waitForDone(); });
    return new QThreadPool;
  }();
  return *pool;
}

}  // namespace

void Background::toMain(std::function<void()> call) {
  QMetaObject::invokeMethod(mainThread(), std::move(call), Qt::QueuedConnection);
}

void Background::start(std::function<std::any()> work, std::function<void(std::any&)> done) {
  static std::uint64_t last = 0;
  std::uint64_t number = ++last;
  jobs().emplace(number, Job{std::move(done)});
  threads().start([number, work = std::move(work)] {
    auto result = std::make_shared<std::any>(work());
    toMain([number, result] {
      auto job = jobs().extract(number);
      Guard::run("background", [&] { job.mapped().done(*result); });
    });
  });
}
