/*
 * Keeps the waiting modes sorted by priority. Those meant for the player's own room are passed
 * over elsewhere, but keep their place. Both hasElements and shift ask next, so they agree on what
 * may run.
 */
#include "scenes/room/modes/RoomModeQueue.h"

#include "helper/player/OwnerDataLocator.h"
#include "model/PerRun.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/room/Helper.h"

namespace {

/// A guest's room and that of a party belong to no other player, but aren't his either.
bool isInOwnRoom() {
  // Without a creature's room on screen, nothing is held back unless an owner is set.
  return !OwnerDataLocator::get() && (!Helper::charaScene() || Helper::myRoomScene());
}

}  // namespace

RoomModeQueue::Queue& RoomModeQueue::queue() {
  static auto* waiting = new PerRun<Queue>;
  return **waiting;
}

void RoomModeQueue::push(const Ref<RoomMode>& mode) {
  if (hasSameClass(*mode)) return;
  auto isLower = [&](const Ref<RoomMode>& other) { return other->priority() < mode->priority(); };
  // The strict comparison keeps the order of asking: a 50 pushed onto 500, 50, 0 lands just before
  // the 0.
  queue().insert(std::ranges::find_if(queue(), isLower), mode);
}

bool RoomModeQueue::hasSameClass(const RoomMode& mode) {
  return std::ranges::any_of(queue(), [&](const Ref<RoomMode>& other) {
    return other->asObject().classInfo() == mode.asObject().classInfo();
  });
}

RoomModeQueue::Queue::iterator RoomModeQueue::next() {
  bool isOwn = isInOwnRoom();
  return std::ranges::find_if(
      queue(), [isOwn](const Ref<RoomMode>& mode) { return isOwn || !mode->onlyMyRoom(); });
}

bool RoomModeQueue::hasElements() {
  return next() != queue().end();
}

Ref<RoomMode> RoomModeQueue::shift() {
  auto found = next();
  if (found == queue().end()) return nullptr;
  // Held here, as erase drops the queue's reference.
  Ref<RoomMode> mode = *found;
  queue().erase(found);
  return mode;
}
