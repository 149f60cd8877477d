/*
 * Hands work to Qt's common threads and blocks the caller until it has ended, adding up processor
 * time on the way. The two thread-local values serve different sides: `isHelping` is set in the
 * thread that works, `awaitedMs` grows in the one that waits.
 */
#include "platform/time/Helpers.h"

#include <time.h>

#include <QSemaphore>
#include <QThreadPool>
#include <algorithm>
#include <exception>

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
  // A helper that waited for a free thread could wait forever if the others did the same.
  isHelping ? work() : awaitAll({work});
}

void Helpers::awaitAll(const std::vector<std::function<void()>>& works) {
  if (works.empty()) return;
  QSemaphore done;
  std::vector<double> spent(works.size());
  std::vector<std::exception_ptr> thrown(works.size());
  for (size_t i = 0; i < works.size(); ++i) {
    QThreadPool::globalInstance()->start([&, i] {
      double before = threadMs();
      isHelping = true;
      try {
        works[i]();
      } catch (...) {
        thrown[i] = std::current_exception();
      }
      isHelping = false;
      spent[i] = threadMs() - before;
      // Comes last, since the caller may return and take the captured locals with it once the
      // count is full.
      done.release();
    });
  }
  done.acquire(static_cast<int>(works.size()));
  // Helpers that took 30, 50 and 20 ms add 50.
  awaitedMs += std::ranges::max(spent);
  for (const std::exception_ptr& one : thrown) {
    if (one) std::rethrow_exception(one);
  }
}

double Helpers::busyMs() {
  return threadMs() + awaitedMs;
}
