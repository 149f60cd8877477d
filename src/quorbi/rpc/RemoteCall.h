#pragma once

#include <algorithm>
#include <tuple>

#include "async/Future.h"
#include "platform/base/Record.h"

/// A call as its service sees it: the service says what follows from the answer, and gives the rest
/// to its caller as a plain `Future`. Each step is taken before the caller hears anything, and also
/// when he has given up waiting. `AbstractService` has examples.
template <class T = void>
class RemoteCall : public Future<T> {
  using Last = std::function<Future<>()>;

 public:
  RemoteCall(const Future<T>& answer, Object* service, const Last& last = nullptr)
      : Future<T>(last ? answer.withoutValue()
                             .chain(service, last)
                             .chain(service, [answer] { return answer; })
                       : answer),
        answer_(answer),
        last_(last),
        service_(service) {}

  /// What follows from the answer follows at once, but the caller hears when this has ended too.
  RemoteCall tellAfter(const Last& last) const { return {answer_, service_, last}; }

  /// Runs when the answer has come and has the right shape. The effect takes the answer, the parts
  /// of a tuple, or nothing. The caller gets what the effect gives back, or else the answer.
  template <class Effect>
  auto apply(Effect effect) const {
    if constexpr (std::is_void_v<T>) {
      return follow(answer_.chain(service_, std::move(effect)));
    } else {
      return follow(answer_.chain(service_, [effect = std::move(effect)](const T& answer) {
        if constexpr (std::is_void_v<decltype(run(effect, answer))>) {
          run(effect, answer);
          return answer;
        } else {
          return run(effect, answer);
        }
      }));
    }
  }

  /// Runs when the call has failed. The caller gets the error all the same.
  template <class Listener>
  RemoteCall onFailure(Listener listener) const {
    answer_.onError(service_, std::move(listener));
    return *this;
  }

  /// Runs when the call has failed, and gives back a `Result`: the answer, if it's known all the
  /// same, or the error.
  template <class Step>
  RemoteCall orElse(Step step) const {
    return {answer_.recover(service_, std::move(step)), service_, last_};
  }

  /// Runs when the server refuses with one of these codes, and says with that how things stand:
  /// `resync` takes the error's data as a `Record`, an empty one when there are none.
  template <class Record, class Resync>
  RemoteCall onRefusal(std::vector<int> codes, Resync resync) const {
    return onFailure([codes = std::move(codes), resync](const Error& error) {
      bool isMeant = error.kind == Error::Kind::Server && std::ranges::count(codes, error.code) > 0;
      Record record{};
      if (isMeant && (!error.data || Json::read(error.data.toJson(), record))) resync(record);
    });
  }

 private:
  template <class Effect, class Answer>
  static auto run(const Effect& effect, const Answer& answer) {
    if constexpr (std::is_invocable_v<const Effect&, const Answer&>) {
      return effect(answer);
    } else if constexpr (std::is_invocable_v<const Effect&>) {
      return effect();
    } else {
      return std::apply(effect, answer);
    }
  }

  template <class U>
  RemoteCall<U> follow(const Future<U>& next) const {
    FutureCore* follower = next.core().get();
    answer_.onProgress(follower, [follower](double ratio) { follower->setProgress(ratio); });
    return {next, service_, last_};
  }

  Future<T> answer_;
  Last last_;
  Object* service_;
};

template <class T>
struct future_detail::Unwrap<RemoteCall<T>> : Unwrap<Future<T>> {};
