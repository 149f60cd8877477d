#pragma once

#include "platform/base/ClassInfo.h"

// A run lasts from the game's start until it starts anew without ending the program.

/// Counts the runs.
int runNumber();
/// The owner of callbacks that are dropped when the game starts anew: what waits to open a screen
/// or to hide a busy icon. It stands beside `app()`, whose callbacks happen also then.
Object* run();
/// For `ReinitializeHelper`: the game starts anew.
void beginNextRun();

/// A value that is as it was in the beginning whenever `count` has gone on, with nothing to
/// register and nothing to call.
template <class T, int (*count)()>
class Renewed {
 public:
  Renewed(T first = T()) : first_(std::move(first)), value_(first_) {}

  T& operator*() { return present(); }
  const T& operator*() const { return present(); }
  T* operator->() { return &present(); }
  const T* operator->() const { return &present(); }

 private:
  T& present() const {
    if (counted_ != count()) value_ = first_;
    counted_ = count();
    return value_;
  }

  T first_;
  mutable T value_;
  mutable int counted_ = 0;
};

/// What lasts for a run.
///
///     static inline PerRun<bool> isGreetingDue{true};
///     if (std::exchange(*isGreetingDue, false)) …
///
template <class T>
using PerRun = Renewed<T, runNumber>;
