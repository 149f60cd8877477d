#pragma once

#include <any>
#include <functional>
#include <vector>

#include "platform/base/Error.h"
#include "platform/base/Invoke.h"
#include "platform/base/Object.h"
#include "platform/time/Clock.h"

/// What stands behind every `Future<T>`: one outcome, and those who wait for it. It carries the
/// value without knowing its type. Game code uses `Future` and `Completer`.
class FutureCore final : public Object {
 public:
  struct Listener {
    Tie owner;
    ListenerKey valueKey, errorKey;
    std::function<void(const std::any&)> onValue;
    std::function<void(const Error&)> onError;
    std::function<void()> onCancelled;  // the owner was disposed of before the outcome came
  };

  bool isPending() const { return state_ == State::Pending; }
  bool isCompleted() const { return state_ == State::Completed || state_ == State::Failed; }

  void complete(std::any value);
  void fail(Error error);
  void setProgress(double ratio);
  double progress() const { return progress_; }
  /// Back to pending; those who still listen stay.
  void reset();

  /// Hears the outcome once: at once when it is there already.
  void listen(Listener listener);
  void listenToProgress(Object* owner, std::function<void(double)> listener, ListenerKey key = {});
  /// From then on nothing settles this future, and nobody but `onTimeout` hears of it.
  void setTimeout(double seconds, Object* owner, std::function<void(const Error&)> onTimeout,
                  const QString& caller);
  Ref<FutureCore> later();

 private:
  enum class State : std::uint8_t { Pending, Completed, Failed, TimedOut };
  struct ProgressListener {
    Tie owner;
    ListenerKey key;
    std::function<void(double)> call;
  };

  void deliver();
  void tell(Listener& listener);

  State state_ = State::Pending;
  double progress_ = 0;
  std::any outcome_;  // the value, or an Error
  std::vector<Listener> listeners_;
  std::vector<ProgressListener> progressListeners_;
  std::vector<Clock::Timer> timeouts_;
  Ref<FutureCore> follower_;
};
