#pragma once

#include "async/Future.h"
#include "model/player/ChangeValues.h"
#include "model/player/PerPlayer.h"
#include "script/Script.h"

/// The talks in which the guest of a valentine party is presented at home.
class ValentineScripts {
 public:
  ValentineScripts() = delete;

  /// His own at the first meeting, else a short one. Null when the last party's result isn't known.
  static Future<Ref<Script>> loadGuestResultScript();
  /// Fails for an unknown guest.
  static Future<Ref<Script>> loadGuestResultScriptByGuest(int guestId);

  /// What the last party has brought, until its script has told that.
  static Ref<ChangeValues>& changeValues() {
    static auto* last = new PerPlayer<Ref<ChangeValues>>;
    return **last;
  }
  /// The player looks back on a party, and nothing of it counts again. It is the `ReplayGuard` that
  /// switches it.
  static inline PerProgram<bool> runFromMemoryScene = false;
};
