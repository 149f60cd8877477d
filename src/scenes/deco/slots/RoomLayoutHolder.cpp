#include "scenes/deco/slots/RoomLayoutHolder.h"

#include "model/player/PerPlayer.h"
#include "service/Services.h"
#include "service/deco/DecoService.h"

namespace {

struct HeldLayouts {
  RoomLayoutHolder::Editing editing;
  Future<Ref<RoomLayouts>> request;
};

HeldLayouts& heldLayouts() {
  static PerPlayerAndRun<HeldLayouts> held;
  return *held;
}

}  // namespace

Future<Ref<RoomLayouts>> RoomLayoutHolder::loadRoomLayouts() {
  auto& request = heldLayouts().request;
  if (!request || request.core()->isCompleted()) request = $deco().getLayouts().within(15);
  return request;
}

RoomLayoutHolder::Editing& RoomLayoutHolder::editing() {
  return heldLayouts().editing;
}
