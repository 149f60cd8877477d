#pragma once

#include <QStringList>

#include "platform/base/Value.h"

/// What developers read and players never see: lines and nested listings on the error output.
class Console {
 public:
  Console() = delete;

  static void log(const QString& message);
  static void warning(const QString& message);
  static void border();
  /// A map or list with all in it; or, with names, those fields alone.
  static void dump(const Value& value, int depth = 0, const QString& name = {},
                   const QStringList& fields = {});
  static void dumpArray(const ValueList& list, const QString& indent = "");
};
