#pragma once

#include <QDateTime>
#include <functional>

#include "platform/base/Invoke.h"
#include "platform/base/Object.h"

/// Time, in one place: the millisecond clock, the device's date, and every wall-clock timer. Timers
/// keep running in the background and while the game's frames stand still.
///
/// A test stops the clock and moves it by hand; timers then fire at the moments they are due, in
/// the order in which they would have fired by themselves.
class Clock {
 public:
  using Timer = std::uint64_t;  // 0 is no timer

  /// Milliseconds since the program started, sleep of the device included.
  static double now();
  /// The device's date.
  static QDateTime date();
  static qint64 epochMs();

  /// Calls once after that many seconds, but never inside this call. The timer holds its owner.
  template <class Owner, class F>
  static Timer after(Owner* owner, double seconds, F call) {
    return start(owner, seconds, 1, DefaultCatchUp, bind(owner, std::move(call)));
  }
  /// Calls on a later turn of the event loop.
  template <class Owner, class F>
  static Timer next(Owner* owner, F call) {
    return after(owner, 0, std::move(call));
  }
  /// Calls every so many seconds, `times` times or (0) until stopped. After a delay it makes up for
  /// at most `catchUp` missed calls.
  template <class Owner, class F>
  static Timer every(Owner* owner, double seconds, F call, int times = 0,
                     int catchUp = DefaultCatchUp) {
    return start(owner, seconds, times, catchUp, bind(owner, std::move(call)));
  }
  static void stop(Timer timer);
  static bool isRunning(Timer timer);
  /// Whether a single call is due within that many seconds. Those that go on and on don't count.
  static bool isWaiting(double seconds);

  // What drives the clock: the event loop, or a test.

  /// Fires what is due up to that moment, in order of time. Timers that are started meanwhile wait
  /// for the next call. Gives back whether any fired.
  static bool runUntil(double moment);
  /// When the next timer is due; infinity when none runs.
  static double nextDue();
  /// Called whenever `nextDue` moves forward.
  static void setWakeUp(std::function<void()> wakeUp);

  /// Stops the clock; from then on only `advance` moves it.
  static void freeze();
  static bool isFrozen();
  /// Moves a stopped clock to the given moment without firing anything.
  static void moveTo(double moment);
  /// Moves the device's date against the millisecond clock, as a person who sets his clock does.
  static void setDate(const QDateTime& date);

 private:
  static constexpr int DefaultCatchUp = 5;

  template <class Owner, class F>
  static std::function<void()> bind(Owner* owner, F call) {
    return [owner, call = std::move(call)]() mutable { invokeListener(owner, call); };
  }
  static Timer start(Object* owner, double seconds, int times, int catchUp,
                     std::function<void()> call);
};
