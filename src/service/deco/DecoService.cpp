/*
 * Stores the room's look and the saved layouts on the server and repeats each accepted change in
 * local objects. The ordinary and the party slots share `upload`, `rename` and `clear`, where
 * `isParty` picks the list. `layouts_` holds one `RoomLayouts` for all callers; a fetch refreshes
 * it in place, and `setSlot` changes single slots in it.
 */
#include "service/deco/DecoService.h"

#include "async/Futures.h"
#include "platform/base/CopyFields.h"
#include "platform/display/Pixels.h"

namespace {

// Party slots belong to the present party event, and the game never has one.
constexpr int NoPartyEvent = -1;

// The picture is packed into the text of the call itself, as a JPEG in base64, so there is no
// separate upload.
QString dataAddressOf(const Pixels& picture) {
  constexpr int Quality = 90;
  return "data:image/jpg;base64," + QString::fromLatin1(picture.toJpeg(Quality).toBase64());
}

}  // namespace

DecoService::Changes DecoService::updateLayout(const DecoLayout& layout,
                                               const std::optional<Equipments>& equipments) {
  // The lambda has copies of both, because the caller's objects may be gone when the answer comes.
  // Without `equipments` the player's present ones stay.
  return change("updateLayout", layout, equipments, true).apply([layout, equipments] {
    player().decoLayout = layout;
    if (equipments) player().equipments = *equipments;
  });
}

Future<Ref<RoomLayouts>> DecoService::getLayouts(bool anew) {
  const auto& known = layouts_.last();
  // A king bonus may have brought him another slot.
  bool isShort = known && std::ssize((*known)->layouts) < player().maxRoomLayout();
  // With 3 slots known and 4 allowed, the list is fetched again even if nobody asked for that.
  // Only the ordinary slots are compared, not the party ones.
  return layouts_.get(anew || isShort);
}

Future<Ref<RoomLayouts>> DecoService::fetchLayouts() {
  return upToDate([this] { return ask<Ref<RoomLayouts>>("getLayouts", NoPartyEvent); })
      .apply([this](const Ref<RoomLayouts>& now) {
        // The first answer becomes the shared object itself. Later ones are copied into it and the
        // old pointer is returned, so screens that hold it see the new slots. Returning `now`
        // instead would leave them with a stale object.
        Ref<RoomLayouts> known = layouts_.last().value_or(now);
        if (known != now) copyFields(*now, *known);
        return known;
      })
      .within(15);
}

Future<Ref<RoomLayout>> DecoService::uploadLayout(int index, const QString& name,
                                                  const Equipments& equipments,
                                                  const DecoLayout& decoLayout,
                                                  const Pixels& thumbnail) {
  return upload(false, index, name, equipments, decoLayout, thumbnail);
}

Future<> DecoService::updateLayoutName(const Ref<RoomLayout>& slot, const QString& name) {
  return rename(false, slot, name);
}

Future<> DecoService::deleteLayout(const Ref<RoomLayout>& slot) {
  return clear(false, slot->index);
}

Future<Ref<RoomLayout>> DecoService::uploadPartyLayout(int index, const QString& name,
                                                       const Equipments& equipments,
                                                       const DecoLayout& decoLayout,
                                                       const Pixels& thumbnail) {
  return upload(true, index, name, equipments, decoLayout, thumbnail);
}

Future<> DecoService::updatePartyLayoutName(const Ref<RoomLayout>& slot, const QString& name) {
  return rename(true, slot, name);
}

Future<> DecoService::deletePartyLayout(const Ref<RoomLayout>& slot) {
  return clear(true, slot->index);
}

Future<Ref<RoomLayout>> DecoService::upload(bool isParty, int index, const QString& name,
                                            const Equipments& equipments,
                                            const DecoLayout& decoLayout, const Pixels& thumbnail) {
  // The slot is put where the server's answer says, by `slot->index`, and not by the index that
  // was asked for.
  return call<Ref<RoomLayout>>("uploadLayout", isParty, NoPartyEvent, index, orEmpty(name),
                               equipments, decoLayout, dataAddressOf(thumbnail))
      .apply([this, isParty](const Ref<RoomLayout>& slot) { setSlot(isParty, slot->index, slot); });
}

Future<> DecoService::rename(bool isParty, const Ref<RoomLayout>& slot, const QString& name) {
  // The name changes in the caller's object. It needs no `setSlot`, provided that the slot came
  // from the shared list.
  return call("updateLayoutName", isParty, NoPartyEvent, slot->index, orEmpty(name))
      .apply([slot, name] { slot->name = name; });
}

Future<> DecoService::clear(bool isParty, int index) {
  // The slot is emptied, not removed: the list keeps its length and the other slots keep their
  // indexes.
  return call("deleteLayout", isParty, NoPartyEvent, index).apply([this, isParty, index] {
    setSlot(isParty, index, nullptr);
  });
}

void DecoService::setSlot(bool isParty, int index, const Ref<RoomLayout>& slot) {
  // Before the first fetch there is nothing to keep up to date, and that fetch will bring the
  // change anyway.
  if (!layouts_.last()) return;
  RoomLayouts& known = **layouts_.last();
  RoomLayouts::Slots& all = isParty ? known.partyLayouts : known.layouts;
  // An index outside the list is only logged. The server has already accepted the change, so the
  // call still succeeds.
  if (index >= 0 && index < std::ssize(all)) {
    all[index] = slot;
  } else {
    qWarning("There is no layout slot %d among %d", index, static_cast<int>(all.size()));
  }
}
