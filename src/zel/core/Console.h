#pragma once

#include <QStringList>
#include <functional>

#include "platform/base/Value.h"

/// What developers read and players never see: lines and nested listings on the error output.
class Console {
 public:
  Console() = delete;

  static void log(const QString& message);
  /// Also for the log that the game's developers find on their own phones, where there is one.
  static void record(const QString& message) { record_(message); }
  static void setRecorder(std::function<void(const QString&)> record) {
    record_ = std::move(record);
  }
  static void warning(const QString& message);
  static void border();
  /// A map or list with all in it; or, with names, those fields alone.
  static void dump(const Value& value, int depth = 0, const QString& name = {},
                   const QStringList& fields = {});
  static void dumpArray(const ValueList& list, const QString& indent = "");

 private:
  static inline std::function<void(const QString&)> record_ = [](const QString&) {};
};
