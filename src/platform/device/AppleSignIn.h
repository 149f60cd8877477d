#pragma once

#include <QString>
#include <functional>

/// Sign-in with the Apple account of the device. Only Apple's own systems have it; what plays there
/// sets how it is done.
class AppleSignIn {
 public:
  AppleSignIn() = delete;

  /// Calls one of the two, once.
  using Start = std::function<void(std::function<void(const QString& identityToken)> onToken,
                                   std::function<void(const QString& reason)> onFailure)>;

  static bool isSupported() { return static_cast<bool>(start_); }
  static void set(Start start) { start_ = std::move(start); }
  static void start(std::function<void(const QString&)> onToken,
                    std::function<void(const QString&)> onFailure) {
    if (!isSupported()) return onFailure("Unsupported");
    start_(std::move(onToken), std::move(onFailure));
  }

 private:
  static inline Start start_;
};
