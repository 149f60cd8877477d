#pragma once

#include <QString>
#include <exception>
#include <functional>

/// What escaped from game code, and through which door the call had come in.
struct UncaughtError {
  QString door;  // "frame", "timer", "touch", "reply" …
  QString type;  // the class of what was thrown
  QString message;
};

/// The one place where thrown errors end. Every call that the machine makes into the game (frame,
/// timer, touch, reply, system event) runs inside `run`, so that the rest of the game goes on.
class Guard {
 public:
  /// Runs the call; reports and swallows what it throws. False when it threw.
  template <class F>
  static bool run(const char* door, F&& call) {
    try {
      call();
      return true;
    } catch (...) {
      report(door, std::current_exception());
      return false;
    }
  }

  /// Takes errors from now on; the default writes them to the log. One handler at a time.
  static void setHandler(std::function<void(const UncaughtError&)> handler);
  /// Hears of every error before the handler does, whoever has set that. For tests.
  static void setWitness(std::function<void(const UncaughtError&)> witness);
  static void report(const char* door, std::exception_ptr error);
};
