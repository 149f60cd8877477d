#pragma once

#include "async/Future.h"

class ItemInfoBath;
class ItemInfoFood;
class ItemInfoFushigi;
class MyRoomScene;
class Script;

/// Which script answers what the player has chosen, in the care menu or in the fatigue window.
/// Each future gives the script to run. It fails when there is none, after the player has been told
/// why. The caller keeps touches away meanwhile.
class CareChoice {
 public:
  CareChoice() = delete;
  using Answer = Future<Ref<Script>>;

  /// A creature that is too full, or too clean, says so without asking the server.
  static Answer feed(const Ref<ItemInfoFood>& food, MyRoomScene* home);
  static Answer bathe(const Ref<ItemInfoBath>& bath, MyRoomScene* home);

  /// Null, after an alert, for one that has no use in the room.
  static Ref<Script> useFushigi(const Ref<ItemInfoFushigi>& fushigi, MyRoomScene* home);

  /// Whether he has enough friend points for a recovery, and agrees to spend them.
  static Future<bool> confirmFriendPoints();
};
