#pragma once

#include "async/Future.h"
#include "model/player/UserData.h"

/// Players who aren't the player's friends, and whose creatures may come along to a job or an
/// outing. They are fetched once in a run, and known to `UserDataCache` from then on. Whom he has
/// befriended or blocked since isn't among them.
class NoFriendMemberHelper {
 public:
  NoFriendMemberHelper() = delete;

  using Users = std::vector<Ref<UserData>>;

  static constexpr double MOST_SECONDS = 20;
  /// After `timeoutSeconds` this caller's future fails; the list still comes for the next one.
  static Future<Users> getUsers(double timeoutSeconds = MOST_SECONDS);
};
