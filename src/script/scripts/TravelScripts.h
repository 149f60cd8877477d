#pragma once

#include "model/player/PerPlayer.h"
#include "platform/base/Object.h"

class ChangeValues;
class Script;
class TravelInfo;
class UserData;

/// The creature sets out on an outing, calls from there, and comes back.
class TravelScripts {
 public:
  TravelScripts() = delete;

  /// For the airport. It makes the call, and leads to the outing. Companions may be null.
  static Ref<Script> createStartScript(bool byKmoney, const Ref<TravelInfo>& travel,
                                       const Ref<UserData>& member1, const Ref<UserData>& member2);
  /// While the player chooses the souvenirs.
  static Ref<Script> createWaitingChoicingGift();
  /// At home, with what `ChoicedGift` holds.
  static Ref<Script> createReturnScript(const Ref<TravelInfo>& info);
  /// At home. It makes the call that breaks the outing off.
  static Ref<Script> createCancelScript();

  /// The souvenirs are chosen, and the home is to play the return.
  static inline PerPlayer<bool> needRunReturnScript;
  /// What that outing has brought.
  static Ref<ChangeValues>& changeValues();
};
