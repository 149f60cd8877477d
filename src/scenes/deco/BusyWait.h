#pragma once

#include "async/Future.h"

class DelayedFunction;

/// The busy screen, until some work has ended or so many seconds have passed. The work may go on
/// after that; its late end then takes away nobody else's busy screen.
class BusyWait : public Object {
 public:
  static void during(const AnyFuture& work, double seconds = 30);

 private:
  void end();

  Ref<DelayedFunction> limit_;  // null once it has ended
};
