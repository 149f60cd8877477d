#pragma once

#include <functional>

#include "platform/base/ClassInfo.h"

/// How messages reach a phone while the game doesn't run. Phones have such a service, and what
/// plays there sets it; elsewhere there is none.
class PushService : public Object {
 public:
  /// Whether the player lets the game send him messages.
  enum class Status : unsigned char { NotDetermined, Denied, Authorised };

  struct Setup {
    bool sandbox = false;  // Apple's servers for builds under development
    QString senderId;      // Android's name for the game
    bool showsWhileActive = true;
  };
  virtual void start(const Setup& setup) = 0;

  virtual Status status() const = 0;
  // Each calls back once, never during the call.
  virtual void requestAuthorisation(std::function<void(Status)> onAnswer) = 0;
  virtual void registerDevice(std::function<void(const QString& token)> onToken,
                              std::function<void(const QString& reason)> onFailure) = 0;

  /// Null where there is none.
  static const Ref<PushService>& current() { return current_; }
  static void set(Ref<PushService> service) { current_ = std::move(service); }

 private:
  static inline Ref<PushService> current_;
};
