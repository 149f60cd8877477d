#pragma once

#include "async/Future.h"
#include "model/deco/RoomLayout.h"

class RoomSlot;

/// What the screens of saved layouts share: the slots, and the room that is being edited. Both are
/// forgotten when the game starts anew, and when another player signs in.
class RoomLayoutHolder {
 public:
  RoomLayoutHolder() = delete;

  /// The slots of both rooms, which the service keeps up to date. Who asks while they are on their
  /// way shares that call. Fails after 15 seconds.
  static Future<Ref<RoomLayouts>> loadRoomLayouts();

  /// An editor fills it before it opens those screens.
  struct Editing {
    Equipments currentEditingEquipments;
    DecoLayout currentEditingDecoLayout;
    bool fromNoCharaRoom = false;
    Ref<RoomSlot> currentRoomSlot;  // of the party room; null for the player's own
  };
  static Editing& editing();

  /// What the player calls the slot with that index.
  static QString slotLabel(int index) { return "データ" + QString::number(index + 1); }
};
