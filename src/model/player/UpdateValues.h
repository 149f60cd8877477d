#pragma once

#include "model/player/PersonalityInfo.h"

/// What a talk or a tutorial asks the server to change. Amounts are added to the player's.
class UpdateValues : public Object {
 public:
  static constexpr int NO_CHANGE = -1;

  int hungry = 0, fatigue = 0, clean = 0, exp = 0, tolmi = 0, mile = 0;
  int level = 0, kmoney = 0, friendPoint = 0, strokePower = 0, maxStrokePower = 0;
  int strokeBonusTolmi = 0, strokeBonusRate = 0, maxFriendNum = 0;
  int personalityChangePoint = NO_CHANGE;  // set, not added
  int lastNoticeId = 0;                    // of the notice that was told
  QString script;                          // of the certificate that was told
  bool noTalk = false;
  Ref<PersonalityInfo> personalityInfo;  // the character to change to
  std::map<int, int> items;              // how many of each item to give
  std::vector<int> flags;                // to turn on, in this order

  void addItem(int itemInfoId, int num) { items[itemInfoId] += num; }
  int addItemSize() const { return static_cast<int>(items.size()); }
  void setFlag(int flag) { flags.push_back(flag); }

  /// The form in which the server takes it.
  QString toText() const;
};
