#pragma once

#include "model/deco/RoomLayout.h"
#include "model/player/PerPlayer.h"

class RoomSlot;

/// What the screens of saved layouts share: the room that is being edited.
class RoomLayoutHolder {
 public:
  RoomLayoutHolder() = delete;

  /// An editor fills it before it opens those screens.
  struct Editing {
    Equipments currentEditingEquipments;
    DecoLayout currentEditingDecoLayout;
    Ref<RoomSlot> currentRoomSlot;  // of the party room; null for the player's own
  };
  static Editing& editing() {
    static PerPlayerAndRun<Editing> held;
    return *held;
  }

  /// What the player calls the slot with that index.
  static QString slotLabel(int index) { return "データ" + QString::number(index + 1); }

  /// Before a slot is written over or emptied: whether it holds at the server what he has `seen` in
  /// it. If another device has filled it since, he is told, and has to look again.
  static Future<bool> isStill(const Ref<RoomLayout>& seen, int index, bool isParty);
};
