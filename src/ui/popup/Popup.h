#pragma once

#include "async/Future.h"

/// Something that comes up between two screens by itself: an invitation, a hint, an offer. Some
/// time passes until it shows, so it looks again then whether it still makes sense.
class Popup : public Object {
 public:
  /// Completes when it's over, at once when it no longer makes sense. Never fails.
  virtual Future<> show() = 0;
};
