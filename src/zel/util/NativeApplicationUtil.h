#pragma once

#include <QString>

/// The application as the device sees it.
class NativeApplicationUtil {
 public:
  NativeApplicationUtil() = delete;

  static const QString& versionNumber();

  /// Whether the game is in front. The application's root keeps it; sounds ask it.
  static bool isActive() { return active_; }
  static void setIsActive(bool active) { active_ = active; }

 private:
  static inline bool active_ = true;
};
