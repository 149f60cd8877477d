#pragma once

#include "model/PerPlayer.h"
#include "script/Script.h"

/// Scripts that play before all others when the player next comes home.
class ReserveScripts {
 public:
  ReserveScripts() = delete;

  static void push(Ref<Script> script) { scripts().push_back(std::move(script)); }
  /// Before those that wait already.
  static void unshift(Ref<Script> script) {
    scripts().insert(scripts().begin(), std::move(script));
  }
  static void clear() { scripts().clear(); }

  static std::vector<Ref<Script>>& scripts() {
    static auto* waiting = new PerPlayer<std::vector<Ref<Script>>>;
    return **waiting;
  }
};
