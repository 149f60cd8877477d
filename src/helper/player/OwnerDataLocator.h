#pragma once

#include "model/PerRun.h"
#include "model/player/UserData.h"

/// Whose room is on screen.
class OwnerDataLocator {
 public:
  OwnerDataLocator() = delete;

  /// Null in the player's own rooms.
  static const Ref<UserData>& get() { return owner(); }
  static void set(Ref<UserData> userData) { owner() = std::move(userData); }
  /// False in the player's own rooms.
  static bool isFriend() { return get() && UserData::viewer()->isFriend(get()->id); }

 private:
  static Ref<UserData>& owner() {
    static auto* visited = new PerRun<Ref<UserData>>;
    return **visited;
  }
};
