#pragma once

#include "platform/device/StoreReview.h"

/// Asks for a review in the app store.
class RateUtil {
 public:
  RateUtil() = delete;

  /// False where the store has no sheet for that.
  static bool requestReview() { return StoreReview::system && StoreReview::system(); }
};
