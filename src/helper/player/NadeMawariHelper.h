#pragma once

#include "async/Future.h"

class UserData;

/// The players who are next on the round of stroking others' creatures.
class NadeMawariHelper {
 public:
  NadeMawariHelper() = delete;

  /// Asks the server for more when none is left. Null when there is nobody to stroke; fails after
  /// 30 seconds without an answer.
  static Future<Ref<UserData>> getNextUser();
  /// His creature has been stroked, so the round doesn't lead there.
  static void removeUser(const UserData& user);
};
