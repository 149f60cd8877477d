#pragma once

#include <map>
#include <typeindex>

#include "scenes/room/modes/RoomMode.h"

/// Keeps one mode of each class for as long as a room lasts, so that a menu finds itself as it was
/// left.
class ModeHolder {
 public:
  ModeHolder() = delete;

  /// Made at the first use.
  template <class Mode>
  static Ref<Mode> get() {
    if (!modes().contains(typeid(Mode))) modes().emplace(typeid(Mode), make<Mode>());
    return modes().at(typeid(Mode)).template as<Mode>();
  }
  /// Forgets them all. Those that are current or queued keep working.
  static void reset() { std::exchange(modes(), {}); }

 private:
  using Modes = std::map<std::type_index, Ref<RoomMode>>;
  static Modes& modes() {
    static auto* held = new Modes;
    return *held;
  }
};
