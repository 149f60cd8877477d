#pragma once

#include "platform/base/Value.h"

/// The lenient reader of a `Model`'s JSON. It reports no errors and reads on, accepts a comma
/// before a closing mark, and gives what a view can show: null is the empty text, true and false
/// are the texts "true" and "false", and XML's five entities in texts are decoded.
class TinyJSON {
 public:
  TinyJSON() = delete;

  static constexpr int MaxDepth = 64;
  /// Nothing when the text begins with neither an object nor an array, or is nested too deeply.
  static Value parse(const QString& json);
};
