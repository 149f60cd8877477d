#pragma once

#include "async/Future.h"
#include "model/PerRun.h"
#include "script/Script.h"

class UserData;

/// How the creature welcomes the player: by how it is, or else by the time of day.
class GreetingScripts {
 public:
  GreetingScripts() = delete;

  /// The home greets once after each start, unless it has something better to play.
  static inline PerRun<bool> willOccur{true};

  static Future<Ref<Script>> load(const UserData& user);
  static QString choose(const UserData& user, int hour);
};
