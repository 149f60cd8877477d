/*
 * Keeps the state of a future without knowing its value's type, and brings the outcome to those
 * who wait. `complete`, `fail` and `abandon` act only on a pending core, so the first of them wins
 * until `reset` makes it pending again. Chains are made by `followStep`, which adds to one core a
 * listener that settles another. Progress goes through a list of its own and stops mattering once
 * the outcome is delivered.
 */
#include "async/FutureCore.h"

#include <algorithm>

#include "platform/base/CallScope.h"
#include "platform/base/ClassInfo.h"
#include "platform/base/Guard.h"
#include "platform/time/Clock.h"

namespace {

Error timedOut(const QString& caller) {
  return Error(Error::Kind::Timeout, "timeout :" + caller);
}

}  // namespace

// Lets go of what the callbacks captured as soon as the owner is gone, but leaves `onCancelled`
// for `tell` to call later. With the keys cleared, a new listener isn't taken for a duplicate of
// this one. The members are emptied before the captures are destroyed, which happens at the end of
// the function.
void FutureCore::Waiting::onOwnerGone() {
  listener.valueKey = listener.errorKey = {};
  auto onValue = std::exchange(listener.onValue, nullptr);
  auto onError = std::exchange(listener.onError, nullptr);
}

void FutureCore::complete(std::any value) {
  if (!isPending()) return;
  // A listener may drop the last outside reference, so the core holds itself until delivery is
  // over.
  Ref<FutureCore> self(this);
  if (progress_ != 1) setProgress(1);
  if (!isPending()) return;  // a progress listener was faster
  state_ = State::Completed;
  outcome_ = std::move(value);
  deliver();
}

void FutureCore::fail(Error error) {
  if (!isPending()) return;
  Ref<FutureCore> self(this);
  state_ = State::Failed;
  outcome_ = std::move(error);
  deliver();
}

void FutureCore::setProgress(double ratio) {
  // Written this way round to turn NaN away too, since it fails any comparison. A ratio of 1.5 is
  // kept as 1.
  if (!(ratio >= 0)) return;
  progress_ = std::min(ratio, 1.0);
  // Walks a copy, because a listener may add another or settle the future, which clears the list.
  auto listeners = progressListeners_;
  for (ProgressListener& listener : listeners) {
    if (Ref<Object> owner = listener.owner.owner()) {
      Guard::run("future", [&] { listener.call(progress_); });
    }
  }
}

void FutureCore::abandon() {
  if (!isPending()) return;
  Ref<FutureCore> self(this);
  state_ = State::Abandoned;
  stopLimit();
  // Those who wait hear nothing, not even `onCancelled`. Both lists are moved out first, so the
  // members are already empty when the captures are destroyed.
  auto unheard = std::exchange(waiting_, {});
  auto watching = std::exchange(progressListeners_, {});
}

// Passes down to the results that wait for this core, so that no time limit further along the
// chain ends the wait either.
void FutureCore::bind() {
  if (!isPending() || isBinding_) return;
  isBinding_ = true;
  stopLimit();
  for (const Waiting& waiting : waiting_) {
    if (waiting.listener.result) waiting.listener.result->bind();
  }
}

// Listeners that still wait stay in place, and will hear the next outcome.
void FutureCore::reset() {
  state_ = State::Pending;
  isBinding_ = false;
  outcome_.reset();
  progress_ = 0;
}

void FutureCore::listen(Listener&& listener) {
  if (isCompleted()) return tell(listener);
  if (!isPending()) return;
  if (isBinding_ && listener.result) listener.result->bind();
  // A callback with a known key is emptied, so it runs only once. The listener is added all the
  // same, since its other callback or its result may be new.
  for (const Waiting& waiting : waiting_) {
    const Listener& known = waiting.listener;
    if (listener.valueKey && known.valueKey == listener.valueKey) listener.onValue = nullptr;
    if (listener.errorKey && known.errorKey == listener.errorKey) listener.onError = nullptr;
  }
  waiting_.emplace_back(std::move(listener));
}

void FutureCore::listenToProgress(Object* owner, std::function<void(double)> listener,
                                  ListenerKey key) {
  if (!isPending()) return;
  for (const ProgressListener& known : progressListeners_) {
    if (key && known.key == key && known.owner.owner()) return;
  }
  progressListeners_.push_back({Tie(owner, Tie::Holding), key, std::move(listener)});
}

void FutureCore::tell(Listener& listener) {
  Ref<Object> owner(listener.owner.owner());
  // Without an owner the callbacks are skipped, and `onCancelled` is what keeps a chained result
  // from waiting for ever.
  if (!owner) {
    if (listener.onCancelled) listener.onCancelled();
    return;
  }
  CallScope scope(owner.get());
  // One listener's failure must not cost the others their call. Each is taken out first, since it
  // may dispose of its own owner.
  Guard::run("future", [&] {
    if (state_ == State::Completed) {
      if (auto onValue = std::exchange(listener.onValue, nullptr)) onValue(outcome_);
    } else if (auto onError = std::exchange(listener.onError, nullptr)) {
      onError(*std::any_cast<Error>(&outcome_));
    }
  });
}

void FutureCore::stopLimit() {
  Clock::stop(std::exchange(limit_, 0));
}

void FutureCore::deliver() {
  stopLimit();  // a long wait must not hold its owner, often a whole screen, after the answer
  // Moved out so that the walk can't be disturbed. The state is already set, so a listener added
  // meanwhile is told at once by `listen`.
  auto all = std::exchange(waiting_, {});
  for (Waiting& waiting : all) tell(waiting.listener);
  progressListeners_.clear();
}

void FutureCore::failAfter(double seconds, const QString& caller) {
  // A core learns that it is binding when it follows a binding one, so `follow` has to come before
  // this call, as in `Future::within`.
  if (!isPending() || isBinding_) return;
  limit_ = Clock::after(this, seconds, [this, caller] { fail(timedOut(caller)); });
}

void FutureCore::follow(FutureCore& other) {
  followProgress(other);
  followOutcome(other);
}

void FutureCore::followOutcome(FutureCore& other) {
  followStep(other, this, nullptr, nullptr);
}

void FutureCore::followProgress(FutureCore& other) {
  other.listenToProgress(this, [this](double ratio) { setProgress(ratio); });
}

// Settles this core from the other one. A null handler is replaced by one that passes the outcome
// on, which is how errors skip a `chain` step and values skip a `recover` step. A handler that is
// given must settle this core itself.
void FutureCore::followStep(FutureCore& other, Object* owner,
                            std::function<void(const std::any&)> onValue,
                            std::function<void(const Error&)> onError) {
  Ref<FutureCore> self(this);
  auto watched = [&](auto step) {
    // Holding `self` keeps this core alive while it waits; the steps made in `Future` have only a
    // bare pointer to it.
    return [self, step = std::move(step)](const auto& outcome) {
      try {
        step(outcome);
      } catch (...) {
        // Whoever waits further down must hear of it; the door reports what was thrown.
        self->fail(Error("a step failed"));
        // Thrown on to the `Guard::run` in `tell`. If the step had settled this core before it
        // threw, the `fail` above changes nothing.
        throw;
      }
    };
  };
  Listener listener{
      .owner = Tie(owner, Tie::Holding),
      .valueKey = {},
      .errorKey = {},
      .onValue = [this](const std::any& value) { complete(value); },
      .onError = [this](const Error& error) { fail(error); },
      .onCancelled = [self] { self->fail(Error(Error::Kind::Cancelled, "cancelled")); },
      .result = self};
  if (onValue) listener.onValue = watched(std::move(onValue));
  if (onError) listener.onError = watched(std::move(onError));
  other.listen(std::move(listener));
}
