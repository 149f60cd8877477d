#pragma once

#include "platform/base/ClassInfo.h"
#include "platform/base/Signal.h"
#include "zel/time/IntervalAndFunc.h"

/// Calls that come every so many seconds of the game's time, whether the game runs or not: what
/// fell due while it was closed arrives in one call with the number of times.
class GameTimer : public Object {
 public:
  static GameTimer& instance();

  /// From now on the timer moves with every frame.
  void start();

  /// The phase counts from the timer's first start ever. The same id again replaces the call, which
  /// is dropped with its owner.
  template <class Owner, class F>
  void addIntervalFunction(const QString& id, int seconds, Owner* owner, F func) {
    add(id, seconds,
        [tie = Tie(owner, Tie::Weak), owner, func = std::move(func)](int times) mutable {
          if (Ref<Object> holder = tie.owner()) invokeListener(owner, func, times);
        });
  }
  /// Gives a call another period for a while.
  void setLimitedInterval(const QString& id, const Period& period, int seconds);
  void removeIntervalFunction(const QString& id) { functions_.erase(id); }
  /// Seconds until the next call.
  double getRemainTime(const QString& id) const;

  /// Both times become the present one.
  void clear();
  QDateTime time() const { return lastTime_; }
  QDateTime startTime() const { return firstTime_; }
  Signal<> sigChangeSecond;

  /// Brings the timer up to the game's present time. A clock that was set back is waited for.
  void advance();

 protected:
  void setUp() override;

 private:
  template <class T, class... Args>
  friend Ref<T> make(Args&&... args);
  GameTimer() = default;

  void add(const QString& id, int seconds, std::function<void(int)> func);
  void save() const;

  std::map<QString, std::shared_ptr<IntervalAndFunc>> functions_;
  QDateTime lastTime_, firstTime_;  // invalid when they couldn't be read
  int lastSecond_ = -1;
};
