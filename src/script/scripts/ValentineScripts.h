#pragma once

#include "async/Futures.h"
#include "model/ChangeValues.h"
#include "model/PerPlayer.h"
#include "script/Script.h"

/// What happens at a valentine party.
// To come.
class ValentineScripts {
 public:
  ValentineScripts() = delete;

  /// The player looks back on a party, and nothing of it counts again.
  static inline bool runFromMemoryScene = false;
  /// What the last party has brought; set before its script plays.
  static Ref<ChangeValues>& changeValues() {
    static auto* last = new PerPlayer<Ref<ChangeValues>>;
    return **last;
  }

  static Future<Ref<Script>> loadGuestResultScript() { return Futures::success(make<Script>()); }
};
