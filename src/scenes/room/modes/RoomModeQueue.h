#pragma once

#include <algorithm>

#include "scenes/room/modes/RoomMode.h"

/// The modes that wait for their turn, by priority and then in the order of asking. A room with a
/// creature takes the next one when its mode ends, or sooner if that mode allows it. The queue
/// outlives every screen: a loading screen fills it for its room, and what is meant for the
/// player's own room waits until he is back.
class RoomModeQueue {
 public:
  RoomModeQueue() = delete;

  /// No class waits twice.
  static void push(const Ref<RoomMode>& mode);
  /// Whether one may run in the room on screen, and the first of those; null without one.
  static bool hasElements();
  static Ref<RoomMode> shift();

  /// Those that are held back count too.
  static int length() { return static_cast<int>(queue().size()); }
  /// One of that class waits, or of a class derived from it.
  template <class Mode>
  static bool has() {
    return std::ranges::any_of(queue(), [](auto& mode) { return bool(mode.template as<Mode>()); });
  }
  static bool hasSameClass(const RoomMode& mode);

 private:
  using Queue = std::vector<Ref<RoomMode>>;
  static Queue& queue();
  static Queue::iterator next();
};
