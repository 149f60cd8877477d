#pragma once

#include <QString>

/// How grave an entry of the system log is.
enum class SystemLogLevel : int { DEBUG = 10, INFO = 20, WARN = 30, ERROR = 40, FATAL = 50 };

inline QString nameOf(SystemLogLevel level) {
  switch (level) {
    case SystemLogLevel::DEBUG:
      return "DEBUG";
    case SystemLogLevel::INFO:
      return "INFO";
    case SystemLogLevel::WARN:
      return "WARN";
    case SystemLogLevel::ERROR:
      return "ERROR";
    default:
      return "FATAL";
  }
}
