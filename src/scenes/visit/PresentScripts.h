#pragma once

#include "scenes/visit/Present.h"

class Script;
class UserData;

/// Gives a present to the owner of the visited room. His creature thanks for it while it is on its
/// way, the more warmly the rarer it is, and also when it turns out not to have arrived.
class PresentScripts {
 public:
  PresentScripts() = delete;

  static Ref<Script> createScript(const Ref<UserData>& target, const Present& present);
};
