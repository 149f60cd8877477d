#pragma once

#include <map>

#include "model/PerRun.h"
#include "scenes/room/modes/RoomMode.h"

/// Keeps one mode of each class for as long as a room lasts, so that a menu finds itself as it was
/// left.
class ModeHolder {
 public:
  ModeHolder() = delete;

  /// Made at the first use.
  template <class Mode>
  static Ref<Mode> get() {
    return get(classOf<Mode>()).template as<Mode>();
  }
  static Ref<RoomMode> get(const ClassInfo& mode) {
    if (!modes().contains(&mode)) modes().emplace(&mode, mode.create().as<RoomMode>());
    return modes().at(&mode);
  }
  /// Forgets them all. Those that are current or queued keep working.
  static void reset() { std::exchange(modes(), {}); }

 private:
  using Modes = std::map<const ClassInfo*, Ref<RoomMode>>;
  static Modes& modes() {
    static auto* held = new PerRun<Modes>;
    return **held;
  }
};
