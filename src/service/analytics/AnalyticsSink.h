#pragma once

#include <deque>

#include "platform/device/Attribution.h"

/// Where all that `Analytics` and `AppsFlyerUtil` tell ends. Nothing leaves the device: each event
/// is a line in the developers' log, and the latest ones can be looked at.
class AnalyticsSink {
 public:
  AnalyticsSink() = delete;

  struct Event {
    QString name;
    ValueMap parameters;
  };

  static void record(const QString& name, const ValueMap& parameters);
  /// The same for a device without an `Attribution` of its own. Keys and proofs are left out.
  static std::shared_ptr<Attribution> attribution();

  /// The oldest first.
  static const std::deque<Event>& events() { return events_; }
  static void clear() { events_.clear(); }

 private:
  static inline std::deque<Event> events_;
};
