#pragma once

#include "async/Future.h"
#include "model/Item.h"
#include "model/deco/DecoLayout.h"
#include "model/player/Equipments.h"

class Pixels;

/// A whole room that the player has put away under a name, to load it again some day.
class RoomLayout : public Object {
 public:
  int index = 0;  // of its slot
  QString name;
  Equipments equipments;
  DecoLayout decoLayout;
  QString thumbnail;  // its address
  QDateTime saved;
  FIELDS(index, name, equipments, decoLayout, thumbnail, saved)

  Future<Ref<Pixels>> loadThumbnail() const;
  /// What the player lacks to have his room like this, and how many of each. A material counts as
  /// often as the museum lets him place it, whatever he has in his bag.
  std::vector<Ref<Item>> checkItemNum() const;
};

/// All slots of the player, by their index. An empty one is null.
class RoomLayouts : public Object {
 public:
  using Slots = std::vector<Ref<RoomLayout>>;

  int partyEventId = 0;
  Slots layouts, partyLayouts;
  FIELDS(partyEventId, layouts, partyLayouts)

  bool readJson(const QJsonValue& json);
  const Slots& slots(bool isParty) const { return isParty ? partyLayouts : layouts; }
  /// Null for an empty slot, and for one that the player no longer has.
  Ref<RoomLayout> at(bool isParty, int index) const;
};
