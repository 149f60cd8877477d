#pragma once

#include <functional>

#include "platform/base/Value.h"

/// Tells the service that counts from where players come. Until it's set up, and on a desktop,
/// nobody is told.
class AppsFlyerUtil {
 public:
  AppsFlyerUtil() = delete;

  static void trackEvent(const QString& name, const ValueMap& parameters) {
    track_(name, parameters);
  }
  /// The player is known, and his events can be told.
  static void init() { start_(); }
  static void setStart(std::function<void()> start) { start_ = std::move(start); }
  using Track = std::function<void(const QString& name, const ValueMap& parameters)>;
  static void setTracker(Track track) { track_ = std::move(track); }

 private:
  static inline std::function<void()> start_ = [] {};
  static inline Track track_ = [](const auto&, const auto&) {};
};
