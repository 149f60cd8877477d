#pragma once

#include "platform/base/Object.h"

class Script;

class DebugScript {
 public:
  DebugScript() = delete;

  /// A new script for the home room: the creature walks and acts while the frames are counted.
  static Ref<Script> perfomanceCheck();
};
