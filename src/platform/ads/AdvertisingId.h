#pragma once

#include <QString>
#include <functional>

/// The name by which advertisers know this device. Phones that have one register their way to it
/// here; elsewhere there is none.
class AdvertisingId {
 public:
  AdvertisingId() = delete;

  using Answer = std::function<void(const QString& id, bool isTrackingLimited)>;

  static bool isSupported() { return static_cast<bool>(request_); }
  static void request(Answer answer) { request_(std::move(answer)); }
  static void setSystem(std::function<void(Answer)> request) { request_ = std::move(request); }

 private:
  static inline std::function<void(Answer)> request_;
};
