#pragma once

#include "model/itemInfo/ItemInfo.h"

/// Money and points, where they stand among items: in rewards and prices.
class ItemInfoInternal : public ItemInfo {
 public:
  static constexpr int ID_TOLMI = 30000;
  static constexpr int ID_KMONEY = 30001;
  static constexpr int ID_SLOT_TICKET = 30002;
  static constexpr int ID_FRIEND_POINT = 30003;
  static constexpr int ID_HIDE_AD = 30004;
  static constexpr int ID_PURCHASED_KMONEY = 30005;
  static constexpr int ID_MEDAL = 30006;
  static constexpr int ID_STROKE_POWER = 30007;
  static constexpr int ID_STROKE_POWER_EX = 30008;
  static constexpr int ID_MILE = 30013;
  static constexpr int ID_REWARD_KMONEY = 30014;
  static constexpr int ID_MATERIAL_DECO_NUM = 30015;  // one more of a material in the room
  static constexpr int ID_STAMP = 30016;
  static constexpr int ID_PREMIUM_KMONEY = 30017;
  static constexpr int ID_KING_POINT = 30018;
  static constexpr int ID_MEMORIES_POINT = 30019;

  /// The art of its icon; empty when it has none.
  QString iconClassName() const;
  bool isPoint() const;
};
