/*
 * Runs asynchronous steps strictly one after the other: each success tests the condition again and
 * starts the next step, and the first error settles the whole loop.
 */
#include "util/FutureUtil.h"

namespace {

/// Held by the step that it waits for.
class Loop : public Object {
 public:
  Loop(std::function<bool()> condition, std::function<Future<>()> process)
      : condition_(std::move(condition)), process_(std::move(process)) {}

  Future<> start() {
    if (!condition_()) return Futures::success();
    step();
    return done_.future();
  }

 private:
  void next() { condition_() ? step() : done_.complete(); }
  void step() {
    process_().then(this, &Loop::next, [this](const Error& error) { done_.completeError(error); });
  }

  Completer<> done_;
  std::function<bool()> condition_;
  std::function<Future<>()> process_;
};

}  // namespace

// This Ref ends with the statement; from then on the pending step keeps the loop alive.
Future<> FutureUtil::whileLoop(std::function<bool()> condition, std::function<Future<>()> process) {
  return make<Loop>(std::move(condition), std::move(process))->start();
}

Future<> FutureUtil::forLoop(int processCount, Step process, int doneCount) {
  // Shared, so that condition and step see one counter: doneCount 2 and processCount 3 give steps
  // 2, 3 and 4.
  auto index = std::make_shared<int>(doneCount);
  int end = doneCount + processCount;
  return whileLoop([=] { return *index < end; },
                   [=, process = std::move(process)] { return process((*index)++); });
}
