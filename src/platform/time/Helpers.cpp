#include "platform/time/Helpers.h"

#include <time.h>

#include <QSemaphore>
#include <QThreadPool>
#include <algorithm>

namespace {

double threadMs() {
  timespec spent{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &spent);
  return spent.tv_sec * 1000.0 + spent.tv_nsec / 1e6;
}

thread_local double awaitedMs = 0;
thread_local bool isHelping = false;

}  // namespace

int Helpers::count() {
  static const int count = std::clamp(QThread::idealThreadCount(), 1, 4);
  return count;
}

void Helpers::await(const std::function<void()>& work) {
  isHelping ? work() : awaitAll({work});
}

void Helpers::awaitAll(const std::vector<std::function<void()>>& works) {
  if (works.empty()) return;
  QSemaphore done;
  std::vector<double> spent(works.size());
  for (size_t i = 0; i < works.size(); ++i) {
    auto help = [&, i] {
      double before = threadMs();
      isHelping = true;
      works[i]();
      isHelping = false;
      spent[i] = threadMs() - before;
      done.release();
    };
    // Ahead of what nobody waits for.
    QThreadPool::globalInstance()->start(help, /*priority=*/1);
  }
  done.acquire(static_cast<int>(works.size()));
  awaitedMs += std::ranges::max(spent);
}

double Helpers::busyMs() {
  return threadMs() + awaitedMs;
}
