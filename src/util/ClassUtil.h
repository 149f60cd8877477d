#pragma once

#include <algorithm>

#include "platform/base/ClassInfo.h"

/// Lists of classes, such as the room modes that may interrupt another one.
class ClassUtil {
 public:
  ClassUtil() = delete;

  using Classes = std::vector<const ClassInfo*>;

  static QString getClassName(const Object& object) { return object.className(); }
  /// It is of one of them, or of a class derived from one.
  static bool isMatch(const Classes& classes, const Object& object) {
    return std::ranges::any_of(classes, [&](const auto* one) { return one->isInstance(object); });
  }
  /// The very same class stands in both.
  static bool isInclueEvenOne(const Classes& first, const Classes& second) {
    auto same = [](const ClassInfo* a, const ClassInfo* b) { return *a == *b; };
    return std::ranges::find_first_of(first, second, same) != first.end();
  }
};
