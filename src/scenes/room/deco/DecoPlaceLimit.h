#pragma once

#include "model/player/UserData.h"
#include "model/reward/KingBonus.h"

/// How many decorations of each kind the player may place. It grows with his king bonus.
class DecoPlaceLimit {
 public:
  DecoPlaceLimit() = delete;

  /// Small objects and materials together, in all three layers.
  static int SMALL_OBJ() { return of(&KingBonus::smallObjPlaceNum); }
  static int OVER_WALL() { return of(&KingBonus::overWallPlaceNum); }
  static int CEILING() { return of(&KingBonus::ceilingPlaceNum); }

 private:
  static int of(int KingBonus::* limit) {
    Ref<KingBonus> bonus = UserData::viewer()->kingBonus();
    return bonus ? *bonus.*limit : 0;
  }
};
