#pragma once

#include "async/Futures.h"
#include "platform/display/Container.h"

/// Tells how stroking other players' creatures pays miles.
class ExplainNadeBonusWindow {
 public:
  static Future<> show(const Ref<Container>&) { return Futures::success(); }  // To come.
};
