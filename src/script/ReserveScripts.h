#pragma once

#include "model/player/PerPlayer.h"
#include "model/player/UserData.h"
#include "script/Script.h"

/// Scripts that play before all others when the player next comes home.
class ReserveScripts {
 public:
  ReserveScripts() = delete;

  static void push(Ref<Script> script) { waiting().push_back({std::move(script), Errand()}); }
  /// Before those that wait already. During a job or an outing it breaks that off, and is dropped
  /// should that have ended by then. It takes the place of an earlier one, after which the way home
  /// has failed.
  static void unshift(Ref<Script> script) {
    Errand errand = UserData::viewer()->errand();
    std::erase_if(waiting(),
                  [&](const auto& reserved) { return errand && reserved.second == errand; });
    waiting().insert(waiting().begin(), {std::move(script), errand});
  }
  static void withdraw(const Ref<Script>& script) {
    std::erase_if(waiting(), [&](const auto& reserved) { return reserved.first == script; });
  }
  static void clear() { waiting().clear(); }

  static std::vector<Ref<Script>> take() {
    std::vector<Ref<Script>> due;
    for (const auto& [script, errand] : std::exchange(waiting(), {})) {
      if (!errand || errand == UserData::viewer()->errand()) due.push_back(script);
    }
    return due;
  }

 private:
  using Waiting = std::vector<std::pair<Ref<Script>, Errand>>;

  static Waiting& waiting() {
    static auto* scripts = new PerPlayer<Waiting>;
    return **scripts;
  }
};
