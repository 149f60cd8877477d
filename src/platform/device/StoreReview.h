#pragma once

#include <functional>

/// The app store's own sheet that asks for a review. A desktop has none.
struct StoreReview {
  /// True when the store has taken the request; whether it shows its sheet, nobody learns. Empty
  /// where there is none.
  static inline std::function<bool()> system;
};
