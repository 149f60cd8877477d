#pragma once

#include <source_location>

#include "async/FutureCore.h"
#include "platform/base/ClassInfo.h"

template <class T>
class Future;

/// A future whose value's type doesn't matter: lists of mixed futures are made of these.
class AnyFuture {
 public:
  AnyFuture() = default;  // no future; it counts as one that has completed with nothing
  explicit AnyFuture(Ref<FutureCore> core) : core_(std::move(core)) {}

  explicit operator bool() const { return static_cast<bool>(core_); }
  const Ref<FutureCore>& core() const { return core_; }
  /// From 0 to 1.
  double progress() const { return core_->progress(); }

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

  /// Gives up after that many seconds of wall-clock time: `onTimeout` hears it, and this future
  /// never settles. Put it right after `then(onValue, onError)`, with the same `onError`.
  template <class Owner, class OnTimeout = std::nullptr_t>
  const Future& setTimeout(double seconds, Owner* owner, OnTimeout onTimeout = nullptr,
                           std::source_location caller = std::source_location::current()) const {
    core_->setTimeout(seconds, owner, errorListener(owner, std::move(onTimeout)),
                      future_detail::location(caller));
    return *this;
  }

  /// The next step: runs with this future's value, and the result is a new future. When the step
  /// gives back a future, the result follows it. An error skips the step; when the step's owner is
  /// disposed of first, the result fails as cancelled.
  template <class Owner, class Next>
  auto chain(Owner* owner, Next next) const
      -> Future<typename future_detail::Unwrap<future_detail::NextResult<T, Owner, Next>>::Type>;

  /// A follower that settles right after this future's own listeners have run.
  Future later() const { return Future(core_->later()); }

 private:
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

  void complete() const requires std::is_void_v<T> { core_->complete({}); }
  template <class U = T>
  requires(!std::is_void_v<U>) void complete(U value) const {
    core_->complete(std::any(std::in_place_type<T>, std::move(value)));
  }
  void completeError(Error error) const { core_->fail(std::move(error)); }
  void setProgress(double ratio) const { core_->setProgress(ratio); }
  void reset() const { core_->reset(); }

  /// Settles this future as the other one settles.
  const Completer& wrap(const Future<T>& other) const {
    auto core = core_;
    other.core()->listenToProgress(core.get(),
                                   [core = core.get()](double p) { core->setProgress(p); });
    other.core()->listen({.owner = Tie(core.get(), Tie::Holding),
                          .valueKey = {},
                          .errorKey = {},
                          .onValue = [core = core.get()](const std::any& v) { core->complete(v); },
                          .onError = [core = core.get()](const Error& e) { core->fail(e); },
                          .onCancelled = nullptr});
    return *this;
  }

 private:
  Ref<FutureCore> core_;
};

template <class T>
template <class Owner, class Next>
auto Future<T>::chain(Owner* owner, Next next) const
    -> Future<typename future_detail::Unwrap<future_detail::NextResult<T, Owner, Next>>::Type> {
  using Step = future_detail::Unwrap<future_detail::NextResult<T, Owner, Next>>;
  using Result = typename Step::Type;
  Completer<Result> result;
  auto step = [owner, next = std::move(next), result](const std::any& value) mutable {
    try {
      if constexpr (Step::isFuture) {
        result.wrap(future_detail::callWithValue<T>(owner, next, value));
      } else if constexpr (std::is_void_v<Result>) {
        future_detail::callWithValue<T>(owner, next, value);
        result.complete();
      } else {
        result.complete(future_detail::callWithValue<T>(owner, next, value));
      }
    } catch (...) {
      // Whoever waits further down must hear of it; the door reports what was thrown.
      result.completeError(Error("a step failed"));
      throw;
    }
  };
  core_->listen(
      {.owner = Tie(owner, Tie::Holding),
       .valueKey = {},
       .errorKey = {},
       .onValue = std::move(step),
       .onError = [result](const Error& error) { result.completeError(error); },
       .onCancelled =
           [result] { result.completeError(Error(Error::Kind::Cancelled, "cancelled")); }});
  return result.future();
}
