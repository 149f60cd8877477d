#pragma once

#include "model/itemInfo/ItemInfo.h"

/// Wonder goods: used up at once, with an effect of their own.
class ItemInfoFushigi : public ItemInfo {
 public:
  static constexpr int ID_SHUFFLE_TICKET = 20000;
  static constexpr int ID_FRIEND_BADGE = 20001;
  static constexpr int ID_GENKI_WATER = 20002;
  static constexpr int ID_HAPPY_FLOWER = 20003;
  static constexpr int ID_TANSHUKU_TICKET = 20004;
  static constexpr int ID_PETIT_FRIEND_BADGE = 20005;
  static constexpr int ID_FREE_TRAVEL = 20006;
};
