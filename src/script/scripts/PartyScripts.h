#pragma once

#include "script/Script.h"

/// The creature holds a party, and comes back from it.
// To come.
class PartyScripts {
 public:
  PartyScripts() = delete;

  /// The party is over, and the home is to play the return.
  static inline bool needRunReturnScript = false;

  static Ref<Script> createReturnScript() { return make<Script>(); }
};
