#pragma once

#include <set>

#include "model/PerRun.h"
#include "model/player/UserData.h"

/// How a creature is, the player's own or another's.
class UserDataStatusHelper {
 public:
  UserDataStatusHelper() = delete;

  static bool isTired(const UserData& user) { return user.fatigue >= 80; }
  static bool isHungry(const UserData& user) { return user.hungry <= 0; }
  static bool isDirty(const UserData& user) { return user.clean <= 0; }
  static bool isEnalbleEat(const UserData& user) { return user.hungry <= 65; }
  static bool isEnalbleBath(const UserData& user) { return user.clean <= 65; }
  /// There is nothing else to do with it.
  static bool shouldWork(const UserData& user) {
    return !isEnalbleEat(user) && !isEnalbleBath(user) && !user.isStrokeable() &&
           !user.isAvailableTalk();
  }

  /// The name of a talk in "/script/wait/" that comes with something it wears or lives with, once
  /// all that belongs to that is in the room. Each is given once; empty when none is left.
  static QString getSpecialScript(const UserData& user);
  /// The items whose talk was given. Each room begins by clearing it.
  static inline PerRun<std::set<int>> alreayGotSpecialScripts;
};
