#pragma once

#include <source_location>

#include "async/FutureCore.h"
#include "platform/base/ClassInfo.h"
#include "platform/base/Result.h"

template <class T>
class Future;

/// A future whose value's type doesn't matter: lists of mixed futures are made of these.
class AnyFuture {
 public:
  AnyFuture() = default;  // no future; it counts as one that has completed with nothing
  explicit AnyFuture(Ref<FutureCore> core) : core_(std::move(core)) {}

  explicit operator bool() const { return static_cast<bool>(core_); }
  bool isPending() const { return core_ && core_->isPending(); }
  const Ref<FutureCore>& core() const { return core_; }
  /// No time limit ends the wait for it, since what it waits for can't be taken back.
  bool isBinding() const { return core_ && core_->isBinding(); }
  /// From 0 to 1.
  double progress() const { return core_ ? core_->progress() : 1; }

  // As those of `Future`, for listeners and steps that take no value.
  template <class Owner, class OnValue, class OnError = std::nullptr_t>
  const AnyFuture& then(Owner* owner, OnValue onValue, OnError onError = nullptr) const;
  template <class Owner, class OnError>
  const AnyFuture& onError(Owner* owner, OnError listener) const {
    return then(owner, nullptr, std::move(listener));
  }
  template <class Owner, class F>
  const AnyFuture& onProgress(Owner* owner, F listener) const;
  template <class Owner, class Next>
  auto chain(Owner* owner, Next next) const;

  /// The same future, for whoever only wants to know when and whether it came to its end.
  inline Future<void> withoutValue() const;

 protected:
  Ref<FutureCore> core_;
};

namespace future_detail {

template <class T>
struct Unwrap {
  using Type = T;
  static constexpr bool isFuture = false;
};
template <class T>
struct Unwrap<Future<T>> {
  using Type = T;
  static constexpr bool isFuture = true;
};

template <class T, class Owner, class F>
decltype(auto) callWithValue(Owner* owner, F& listener, const std::any& value) {
  if constexpr (std::is_void_v<T>) {
    return invokeListener(owner, listener);
  } else {
    return invokeListener(owner, listener, *std::any_cast<T>(&value));
  }
}

template <class T, class Owner, class F>
using NextResult = std::remove_cvref_t<decltype(callWithValue<T>(
    std::declval<Owner*>(), std::declval<F&>(), std::declval<const std::any&>()))>;

/// The value that comes of a step which gives back a value, a future of it or a `Result` of it.
template <class Made>
struct StepValue : Unwrap<Made> {};
template <class T>
struct StepValue<Result<T>> : Unwrap<T> {};

/// Settles a future of `T` with what the step gives back.
template <class T, class Step>
void settleWith(FutureCore& result, bool showProgress, Step step) {
  using Made = std::remove_cvref_t<decltype(step())>;
  if constexpr (Unwrap<Made>::isFuture) {
    static_assert(std::is_void_v<T> || std::is_same_v<Made, Future<T>>, "a future of another type");
    Made made = step();
    showProgress ? result.follow(*made.core()) : result.followOutcome(*made.core());
  } else if constexpr (std::is_same_v<Made, Result<T>>) {
    Made made = step();
    if (!made) return result.fail(made.error());
    if constexpr (std::is_void_v<T>) {
      result.complete({});
    } else {
      result.complete(std::any(std::in_place_type<T>, std::move(*made)));
    }
  } else if constexpr (std::is_void_v<T>) {
    step();
    result.complete({});
  } else {
    result.complete(std::any(std::in_place_type<T>, step()));
  }
}

inline QString location(const std::source_location& caller) {
  QString file = QString::fromUtf8(caller.file_name());
  return file.mid(file.lastIndexOf('/') + 1) + ", line " + QString::number(caller.line());
}

}  // namespace future_detail

/// The outcome of something that takes time: a server call, a download, a window that waits for its
/// answer. It settles once, with a value or an `Error`.
///
///     $shop().buy(item).then(this, [this](const Receipt& receipt) { show(receipt); },
///                            [this](const Error& error) { showError(error); });
///
/// Listeners belong to an object and are dropped when it is disposed of. They run inside the call
/// that settles the future, in the order of adding, or at once when it has settled already.
template <class T = void>
class Future : public AnyFuture {
 public:
  using AnyFuture::AnyFuture;

  /// Adds listeners, and gives back this same future. Either may take the outcome or nothing.
  template <class Owner, class OnValue, class OnError = std::nullptr_t>
  const Future& then(Owner* owner, OnValue onValue, OnError onError = nullptr) const {
    FutureCore::Listener listener{.owner = Tie(owner, Tie::Holding),
                                  .valueKey = ListenerKey::of(owner, onValue),
                                  .errorKey = ListenerKey::of(owner, onError),
                                  .onValue = nullptr,
                                  .onError = errorListener(owner, std::move(onError)),
                                  .onCancelled = nullptr};
    if constexpr (!std::is_null_pointer_v<OnValue>) {
      listener.onValue = [owner, onValue = std::move(onValue)](const std::any& value) mutable {
        future_detail::callWithValue<T>(owner, onValue, value);
      };
    }
    core_->listen(std::move(listener));
    return *this;
  }
  template <class Owner, class OnError>
  const Future& onError(Owner* owner, OnError listener) const {
    return then(owner, nullptr, std::move(listener));
  }
  template <class Owner, class F>
  const Future& onProgress(Owner* owner, F listener) const {
    auto key = ListenerKey::of(owner, listener);
    core_->listenToProgress(
        owner,
        [owner, listener = std::move(listener)](double ratio) mutable {
          invokeListener(owner, listener, ratio);
        },
        key);
    return *this;
  }

  /// The same outcome in a future of the caller's own, which fails after that many seconds of
  /// wall-clock time, unless this one is binding. Others may wait for it as long as they like.
  ///
  ///     FriendHelper::getFriends().within(30).then(this, &Page::showFriends, &Page::showError);
  Future within(double seconds,
                std::source_location caller = std::source_location::current()) const {
    auto result = make<FutureCore>();
    result->follow(*core_);
    result->failAfter(seconds, future_detail::location(caller));
    return Future(result);
  }

  template <class Owner, class Next>
  using After =
      Future<typename future_detail::StepValue<future_detail::NextResult<T, Owner, Next>>::Type>;

  /// The next step: runs with this future's value, and the result is a new future. The step gives
  /// back a value, a `Result`, or a future whose outcome and progress the result then follows. An
  /// error skips the step; when the step's owner is disposed of first, the result fails as
  /// cancelled.
  template <class Owner, class Next>
  After<Owner, Next> chain(Owner* owner, Next next) const {
    return addStep(owner, std::move(next), /*showStepProgress=*/true);
  }
  /// As `chain`, for a short step after a long wait, such as reading what was downloaded: the
  /// result shows the progress of this future, and not of the step.
  template <class Owner, class Next>
  After<Owner, Next> convert(Owner* owner, Next next) const {
    auto result = addStep(owner, std::move(next), /*showStepProgress=*/false);
    result.core()->followProgress(*core_);
    return result;
  }
  /// A step for errors: runs with the error, and gives back what the result is to be in its place:
  /// a value, a future, or a `Result`, which can hand the error on. A value skips the step.
  ///
  ///     load(mirror).recover(this, [] { return load(origin); })
  template <class Owner, class Step>
  Future recover(Owner* owner, Step step) const {
    auto result = make<FutureCore>();
    result->followProgress(*core_);
    result->followStep(
        *core_, owner, nullptr,
        [owner, step = std::move(step), to = result.get()](const Error& error) mutable {
          future_detail::settleWith<T>(*to, true,
                                       [&] { return invokeListener(owner, step, error); });
        });
    return Future(result);
  }

 private:
  template <class Owner, class Next>
  After<Owner, Next> addStep(Owner* owner, Next next, bool showStepProgress) const {
    using To = typename future_detail::Unwrap<After<Owner, Next>>::Type;
    auto result = make<FutureCore>();
    auto step = [=, next = std::move(next), to = result.get()](const std::any& value) mutable {
      future_detail::settleWith<To>(*to, showStepProgress, [&] {
        return future_detail::callWithValue<T>(owner, next, value);
      });
    };
    result->followStep(*core_, owner, std::move(step), nullptr);
    return After<Owner, Next>(result);
  }

  template <class Owner, class F>
  static std::function<void(const Error&)> errorListener(Owner* owner, F listener) {
    if constexpr (std::is_null_pointer_v<F>) {
      return nullptr;
    } else {
      return [owner, listener = std::move(listener)](const Error& error) mutable {
        invokeListener(owner, listener, error);
      };
    }
  }
};

/// The producer's side of a future. Copies settle the same future; the first outcome wins.
template <class T = void>
class Completer {
 public:
  Completer() : core_(make<FutureCore>()) {}

  Future<T> future() const { return Future<T>(core_); }
  bool isCompleted() const { return core_->isCompleted(); }

  void complete() const
    requires std::is_void_v<T>
  {
    core_->complete({});
  }
  template <class U = T>
    requires(!std::is_void_v<U>)
  void complete(U value) const {
    core_->complete(std::any(std::in_place_type<T>, std::move(value)));
  }
  void completeError(Error error) const { core_->fail(std::move(error)); }
  void setProgress(double ratio) const { core_->setProgress(ratio); }
  /// No outcome will come: lets go of those who wait, without a word.
  void abandon() const { core_->abandon(); }
  void reset() const { core_->reset(); }

  /// Settles this future as the other one settles.
  const Completer& wrap(const Future<T>& other) const {
    core_->follow(*other.core());
    return *this;
  }

 private:
  Ref<FutureCore> core_;
};

Future<> AnyFuture::withoutValue() const {
  if (core_) return Future<>(core_);
  auto nothing = make<FutureCore>();
  nothing->complete({});
  return Future<>(nothing);
}

template <class Owner, class OnValue, class OnError>
const AnyFuture& AnyFuture::then(Owner* owner, OnValue onValue, OnError onError) const {
  withoutValue().then(owner, std::move(onValue), std::move(onError));
  return *this;
}

template <class Owner, class F>
const AnyFuture& AnyFuture::onProgress(Owner* owner, F listener) const {
  withoutValue().onProgress(owner, std::move(listener));
  return *this;
}

template <class Owner, class Next>
auto AnyFuture::chain(Owner* owner, Next next) const {
  return withoutValue().chain(owner, std::move(next));
}
