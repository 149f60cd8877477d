/*
 * Times making, listening to and completing futures one after another, and checks what was heard.
 */
#include "async/Futures.h"

#include <chrono>

#include "Measures.h"

namespace {

class Owner : public Object {};

/// A million futures, each with one listener that hears its value.
double millionFutures() {
  auto owner = make<Owner>();
  long long sum = 0;
  auto before = std::chrono::steady_clock::now();
  for (int i = 0; i < 1'000'000; ++i) {
    Completer<int> completer;
    completer.future().then(owner.get(), [&sum](int value) { sum += value; });
    completer.complete(i);
  }
  std::chrono::duration<double> time = std::chrono::steady_clock::now() - before;
  // The sum of 0 to 999,999; -1 shows that a value was lost or came twice.
  return sum == 499'999'500'000 ? time.count() : -1;
}

}  // namespace

static AddMeasure million("futures.million", millionFutures, "s");
