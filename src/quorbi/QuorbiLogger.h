#pragma once

#include "platform/base/Value.h"
#include "quorbi/model/SystemLogLevel.h"

class Quorbi;

/// Tells those who run the game what goes wrong on players' devices. It waits for nothing, and what
/// can't be sent is lost. Keep secrets out of it.
class QuorbiLogger : public Object {
 public:
  explicit QuorbiLogger(Quorbi* quorbi) : quorbi_(quorbi) {}

  void log(SystemLogLevel level, const QString& tag, const Value& data = nullptr);

  void debug(const QString& tag, const Value& data = nullptr) {
    log(SystemLogLevel::DEBUG, tag, data);
  }
  void info(const QString& tag, const Value& data = nullptr) {
    log(SystemLogLevel::INFO, tag, data);
  }
  void warn(const QString& tag, const Value& data = nullptr) {
    log(SystemLogLevel::WARN, tag, data);
  }
  void error(const QString& tag, const Value& data = nullptr) {
    log(SystemLogLevel::ERROR, tag, data);
  }
  void fatal(const QString& tag, const Value& data = nullptr) {
    log(SystemLogLevel::FATAL, tag, data);
  }

 private:
  Quorbi* quorbi_;
};
