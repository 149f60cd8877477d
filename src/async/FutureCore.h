#pragma once

#include <any>
#include <functional>
#include <list>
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
    Ref<FutureCore> result = {};        // what comes of this outcome, and is as binding
  };

  bool isPending() const { return state_ == State::Pending; }
  bool isCompleted() const { return state_ == State::Completed || state_ == State::Failed; }

  void complete(std::any value);
  void fail(Error error);
  void setProgress(double ratio);
  double progress() const { return progress_; }
  /// No outcome will come: those who wait are let go of without a word, and so is whoever comes
  /// later. No effect once it has settled.
  void abandon();
  /// What it waits for can't be taken back, such as a purchase that is on its way. From then on no
  /// time limit strikes here, nor in any future that follows this one: who gave up would be told of
  /// a failure, and the thing would be done all the same.
  void bind();
  bool isBinding() const { return isBinding_; }
  /// Back to pending; those who still listen stay.
  void reset();

  /// Hears the outcome once: at once when it is there already.
  void listen(Listener&& listener);
  void listenToProgress(Object* owner, std::function<void(double)> listener, ListenerKey key = {});
  /// Unless it has settled by then, or is binding.
  void failAfter(double seconds, const QString& caller);

  /// Settles as the other one does, and shows its progress meanwhile.
  void follow(FutureCore& other);
  void followOutcome(FutureCore& other);
  void followProgress(FutureCore& other);
  /// This future is the result of a step that runs, in the owner's name, with the other one's value
  /// or with its error. The outcome for which there is no step is handed on as it is.
  void followStep(FutureCore& other, Object* owner, std::function<void(const std::any&)> onValue,
                  std::function<void(const Error&)> onError);

 private:
  enum class State : std::uint8_t { Pending, Completed, Failed, Abandoned };
  struct Waiting final : TieWatcher {
    explicit Waiting(Listener&& given) : TieWatcher(given.owner), listener(std::move(given)) {}
    ~Waiting() { stopWatching(); }
    void onOwnerGone() override;

    Listener listener;
  };
  struct ProgressListener {
    Tie owner;
    ListenerKey key;
    std::function<void(double)> call;
  };

  void stopLimit();
  void deliver();
  void tell(Listener& listener);

  State state_ = State::Pending;
  bool isBinding_ = false;
  double progress_ = 0;
  std::any outcome_;  // the value, or an Error
  std::list<Waiting> waiting_;
  std::vector<ProgressListener> progressListeners_;
  Clock::Timer limit_ = 0;
};
