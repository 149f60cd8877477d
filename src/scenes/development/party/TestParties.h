#pragma once

#include "async/Future.h"

/// What the screens about parties and guests need before they open.
class TestParties {
 public:
  TestParties() = delete;

  /// Under the busy screen; a failure is shown. No event is ever the current one, so they work on
  /// the one that the player looked at last, or else on the newest.
  static Future<> load();
};
