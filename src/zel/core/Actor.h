#pragma once

#include <functional>
#include <limits>
#include <memory>

#include "platform/base/Invoke.h"
#include "platform/base/Signal.h"

/// Something that changes from frame to frame. Once in an actor manager it gets one step a frame
/// with the seconds that have passed. What it does is one function, and it changes its ways by
/// taking another one:
///
///     void Fish::setUp() { ActorSprite::setUp(); setUpdateFunc(&Fish::swim); }
///     void Fish::swim(double delta) { if (updateTime() > 3) setUpdateFunc(&Fish::rest); … }
///
/// Nodes derive from `ActorSprite` and others from `InvisibleActor`. Set the priority before the
/// actor joins a manager.
class Actor {
 public:
  static constexpr double Unset = std::numeric_limits<double>::quiet_NaN();

  virtual ~Actor() = default;

  /// One step. Runs the present function unless a class does something else.
  virtual void update(double delta) {
    auto function = function_;  // it may take another one meanwhile
    if (function) (*function)(delta);
  }

  /// A member function of this actor's class or a lambda, with the seconds or without.
  template <class F>
  void setUpdateFunc(F function) {
    updateTime_ = 0;
    if constexpr (std::is_member_function_pointer_v<F>) {
      function_ = bind(function);
    } else {
      function_ = std::make_shared<std::function<void(double)>>(
          [function = std::move(function)](double delta) mutable {
            invokeListener(&function, function, delta);
          });
    }
  }
  void clearUpdateFunc() {
    updateTime_ = 0;
    function_ = nullptr;
  }
  /// Seconds since the present function was set.
  double updateTime() const { return updateTime_; }
  void setUpdateTime(double seconds) { updateTime_ = seconds; }

  /// Seconds left to live; without an end when it's not a number. Afterwards the actor leaves its
  /// manager, and a node leaves its parent too.
  double life() const { return life_; }
  void setLife(double seconds) { life_ = seconds; }
  /// Seconds lived in a manager.
  double age() const { return age_; }
  void setAge(double seconds) { age_ = seconds; }

  /// No steps for so many seconds, or until `wakeup`.
  void sleep(double seconds = -1) {
    sleepTime_ = seconds == -1 ? std::numeric_limits<double>::max() : seconds;
  }
  void wakeup() { sleepTime_ = 0; }
  double sleepTime() const { return sleepTime_; }

  /// Higher ones step first. The default is 0.
  int priority() const { return priority_; }
  void setPriority(int priority) { priority_ = priority; }

  /// Asked to leave: no more steps, and gone at the end of the pass.
  bool willRemoved() const { return removals_ > 0; }

  Signal<> sigAddedToManager;
  Signal<> sigRemovedFromManager;  // when the removal is asked for

 protected:
  /// Its life has run out.
  virtual void onExpired() {}
  bool isInManager() const { return entries_ > 0; }

 private:
  friend class ActorManager;

  template <class C, class R, class... Args>
  auto bind(R (C::*method)(Args...)) {
    auto* self = dynamic_cast<C*>(this);
    if (!self) throw std::logic_error("an actor can only run functions of its own class");
    return std::make_shared<std::function<void(double)>>(
        [self, method](double delta) mutable { invokeListener(self, method, delta); });
  }

  std::shared_ptr<std::function<void(double)>> function_;
  double life_ = Unset, age_ = 0, updateTime_ = 0, sleepTime_ = Unset;
  int priority_ = 0;
  int entries_ = 0;   // how often managers hold this actor
  int removals_ = 0;  // how many of those go at the end of the pass
};
