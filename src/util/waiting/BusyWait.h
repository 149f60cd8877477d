#pragma once

#include "async/Future.h"

class DelayedFunction;

/// The busy screen, until some work has ended or so many seconds have passed. The work may go on
/// after that, or while the game starts anew; its late end then takes away nobody else's busy
/// screen. For a binding future it stays to the end.
class BusyWait : public Object {
 public:
  /// Gives the work back. Whoever began it tells the player of a failure; `HandleFutureUtil` has
  /// the waits that do so themselves.
  template <class AFuture>
  static AFuture during(AFuture work, double seconds = 30) {
    begin(work, seconds);
    return work;
  }

 private:
  static void begin(const AnyFuture& work, double seconds);
  void end();

  Ref<DelayedFunction> limit_;  // null once it has ended
};
