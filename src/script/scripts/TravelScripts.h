#pragma once

#include "model/ChangeValues.h"
#include "model/PerPlayer.h"
#include "model/Travel.h"
#include "script/Script.h"

/// The creature sets out on an outing, and comes back.
// To come.
class TravelScripts {
 public:
  TravelScripts() = delete;

  /// The souvenirs are chosen, and the home is to play the return.
  static inline bool needRunReturnScript = false;
  /// What that outing has brought.
  static Ref<ChangeValues>& changeValues() {
    static auto* last = new PerPlayer<Ref<ChangeValues>>;
    return **last;
  }

  static Ref<Script> createReturnScript(const Ref<TravelInfo>&) { return make<Script>(); }
};
