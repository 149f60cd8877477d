#include "scenes/deco/slots/RoomLayoutHolder.h"

#include "model/player/PerPlayer.h"
#include "service/Services.h"
#include "service/deco/DecoService.h"

namespace {

struct HeldLayouts {
  RoomLayoutHolder::Editing editing;
  std::optional<Completer<Ref<RoomLayouts>>> request;
};

HeldLayouts& heldLayouts() {
  static auto* held = new PerPlayer<HeldLayouts>;
  return **held;
}

}  // namespace

Future<Ref<RoomLayouts>> RoomLayoutHolder::loadRoomLayouts() {
  auto& request = heldLayouts().request;
  if (request && !request->isCompleted()) return request->future();
  Completer<Ref<RoomLayouts>> loaded = request.emplace();
  auto fail = [loaded](const Error& error) { loaded.completeError(error); };
  $deco()
      .getLayouts()
      .then(
          &$deco(), [loaded](const Ref<RoomLayouts>& all) { loaded.complete(all); }, fail)
      .setTimeout(15, &$deco(), fail);
  return loaded.future();
}

RoomLayoutHolder::Editing& RoomLayoutHolder::editing() {
  return heldLayouts().editing;
}

void RoomLayoutHolder::reset() {
  heldLayouts() = {};
  $deco().forgetLayouts();
}
