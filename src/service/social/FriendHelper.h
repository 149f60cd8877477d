#pragma once

#include "async/Future.h"
#include "model/player/UserData.h"

/// The player's friends with their full records, in the server's order. The services that make or
/// end a friendship at the server say so here.
class FriendHelper {
 public:
  FriendHelper() = delete;

  using Users = std::vector<Ref<UserData>>;

  /// At most a minute old. All who ask while the list is on its way share one call, unless they
  /// `force` a new one.
  static Future<Users> getFriends(bool force = false);

  // As it was last known, for whoever needn't know how they are today.

  /// Whether it holds the very friends whom his record names.
  static bool isCached();
  static const std::optional<Users>& cachedUserDatas();
  /// Null for who is no friend, and for everybody until the list has come.
  static Ref<UserData> getUserData(const QString& userId);

  // These change nothing until the list has come.
  static void addUser(const Ref<UserData>& user);
  static void removeUser(const QString& userId);
};
