#pragma once

#include <QString>
#include <functional>

/// The system's question whether the game may follow the player into other apps. Phones that ask it
/// register their way here; elsewhere there is no such question.
class Tracking {
 public:
  Tracking() = delete;

  using Answer = std::function<void(const QString& status)>;

  static bool isSupported() { return static_cast<bool>(request_); }
  /// The system's answer comes later, as its own word for it.
  static void requestAuthorization(Answer answer) { request_(std::move(answer)); }
  static void setSystem(std::function<void(Answer)> request) { request_ = std::move(request); }

 private:
  static inline std::function<void(Answer)> request_;
};
