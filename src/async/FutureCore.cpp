#include "async/FutureCore.h"

#include <algorithm>

#include "platform/base/ClassInfo.h"
#include "platform/base/Guard.h"
#include "platform/time/Clock.h"

void FutureCore::complete(std::any value) {
  if (!isPending()) return;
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
  if (!(ratio >= 0)) return;
  progress_ = std::min(ratio, 1.0);
  auto listeners = progressListeners_;
  for (ProgressListener& listener : listeners) {
    if (Ref<Object> owner = listener.owner.owner()) {
      Guard::run("future", [&] { listener.call(progress_); });
    }
  }
  if (follower_) follower_->setProgress(ratio);
}

void FutureCore::reset() {
  state_ = State::Pending;
  outcome_.reset();
  progress_ = 0;
}

void FutureCore::listen(Listener listener) {
  if (isCompleted()) return tell(listener);
  for (const Listener& known : listeners_) {
    if (listener.valueKey && known.valueKey == listener.valueKey) listener.onValue = nullptr;
    if (listener.errorKey && known.errorKey == listener.errorKey) listener.onError = nullptr;
  }
  listeners_.push_back(std::move(listener));
}

void FutureCore::listenToProgress(Object* owner, std::function<void(double)> listener,
                                  ListenerKey key) {
  if (isCompleted()) return;
  for (const ProgressListener& known : progressListeners_) {
    if (key && known.key == key) return;
  }
  progressListeners_.push_back({Tie(owner, Tie::Holding), key, std::move(listener)});
}

void FutureCore::tell(Listener& listener) {
  Ref<Object> owner(listener.owner.owner());
  if (!owner) {
    if (listener.onCancelled) listener.onCancelled();
    return;
  }
  // One listener's failure must not cost the others their call.
  Guard::run("future", [&] {
    if (state_ == State::Completed) {
      if (listener.onValue) listener.onValue(outcome_);
    } else if (listener.onError) {
      listener.onError(*std::any_cast<Error>(&outcome_));
    }
  });
}

void FutureCore::deliver() {
  // A long wait must not hold its owner, often a whole screen, once the answer is there.
  for (Clock::Timer timer : std::exchange(timeouts_, {})) Clock::stop(timer);
  auto listeners = std::exchange(listeners_, {});
  for (Listener& listener : listeners) tell(listener);
  progressListeners_.clear();
  if (Ref<FutureCore> follower = std::exchange(follower_, nullptr)) {
    if (state_ == State::Completed) {
      follower->complete(outcome_);
    } else {
      follower->fail(*std::any_cast<Error>(&outcome_));
    }
  }
}

void FutureCore::setTimeout(double seconds, Object* owner,
                            std::function<void(const Error&)> onTimeout, const QString& caller) {
  if (!isPending()) return;
  auto giveUp = [this, tie = Tie(owner, Tie::Holding), onTimeout, caller] {
    if (!isPending()) return;
    state_ = State::TimedOut;
    auto unheard = std::exchange(listeners_, {});
    Ref<Object> owner(tie.owner());
    if (owner && onTimeout) onTimeout(Error(Error::Kind::Timeout, "timeout :" + caller));
  };
  timeouts_.push_back(Clock::after(this, seconds, std::move(giveUp)));
}

Ref<FutureCore> FutureCore::later() {
  if (follower_) return follower_;
  auto follower = make<FutureCore>();
  if (state_ == State::Completed) {
    follower->complete(outcome_);
  } else if (state_ == State::Failed) {
    follower->fail(*std::any_cast<Error>(&outcome_));
  } else {
    follower_ = follower;
  }
  return follower;
}
