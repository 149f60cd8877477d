#pragma once

#include "model/Item.h"

/// What a guest gives at a level of friendship.
class GuestBonusType : public Object {
 public:
  // Kinds of reward; from 1 on it is that line of the guest's own rewards.
  static constexpr int REWARD_ADD_SCORE = -1;
  static constexpr int REWARD_SPECIAL_ITEM = -2;
  static constexpr int REWARD_ADD_NUM = -3;
  static constexpr int REWARD_ITEM = -4;

  int level = 0;
  int reward = 0;
  double numMultiple = 0;
  Ref<Item> item;
  int addSatisfiedScore = 0;
  int giftCandidateNum = 0;
  FIELDS(level, reward, numMultiple, item, addSatisfiedScore, giftCandidateNum)
};
