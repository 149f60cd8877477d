#pragma once

#include <QString>
#include <functional>

/// How the framework tells the player something. The game's message boxes and toasts register here
/// at start-up; until then nothing shows.
class Notice {
 public:
  Notice() = delete;

  using Alert = std::function<void(const QString& title, const QString& message)>;
  using Toast = std::function<void(const QString& text, int seconds)>;

  /// A message box with one button. Nobody waits for it.
  static void alert(const QString& title, const QString& message) { alert_(title, message); }
  /// A short text that goes by itself.
  static void toast(const QString& text, int seconds) { toast_(text, seconds); }

  static void setAlert(Alert alert) { alert_ = std::move(alert); }
  static void setToast(Toast toast) { toast_ = std::move(toast); }

 private:
  static inline Alert alert_ = [](const QString&, const QString&) {};
  static inline Toast toast_ = [](const QString&, int) {};
};
