#pragma once

#include <functional>
#include <map>

#include "platform/base/ClassInfo.h"

/// The screens that news pages and banners may open. What comes from outside picks from this table,
/// and from nothing else.
class LinkedScenes {
 public:
  LinkedScenes() = delete;

  /// By the name of its class, whatever stands before the last "." or ":". Null for all others.
  static const ClassInfo* find(const QString& name);
  /// Calls `open` when that screen has what it shows: mostly at once, and never if that fails or
  /// isn't for him. He is told why.
  static void whenReady(const ClassInfo& scene, std::function<void()> open);

  /// Only tests add to it.
  static std::vector<const ClassInfo*>& table();
};
