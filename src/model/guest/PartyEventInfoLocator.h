#pragma once

#include "model/guest/PartyEventInfo.h"
#include "model/player/PerPlayer.h"

/// The party event that the player looks at. An event's page sets it, and it stays when he leaves
/// that: from then on items show what they count for in it. Only another account clears it.
class PartyEventInfoLocator {
 public:
  PartyEventInfoLocator() = delete;

  /// Null until he has opened one.
  static Ref<PartyEventInfo> targetEventInfo() { return *target_; }
  static void setTargetEventInfo(const Ref<PartyEventInfo>& event) { *target_ = event; }

 private:
  static inline PerPlayer<Ref<PartyEventInfo>> target_;
};
