#pragma once

#include "async/Future.h"
#include "model/player/UserData.h"

/// The records of other players that the game has seen, so that a list of names needn't ask the
/// server for each. Everybody gets the very record that is kept. The player's own record and those
/// of his friends (`FriendHelper`) come first. Nothing is dropped before the game starts anew or
/// another player signs in.
class UserDataCache {
 public:
  UserDataCache() = delete;

  using Users = std::vector<Ref<UserData>>;

  // What is known now; these never ask the server.

  static Ref<UserData> getUser(const QString& userId);  // or null
  static QString getPersonId(const QString& userId);
  /// Without an id it is the operators' name. There is one for strangers too.
  static QString getName(const QString& userId);

  /// A full record from the server, unless a record is known and none is `forced`. Null when there
  /// is no such player. It gives up after 15 seconds.
  static Future<Ref<UserData>> loadUser(const QString& userId, bool forced = false);
  /// The known records first, then the fetched ones; players that don't exist are left out. With
  /// `syncWishlist` the known ones' items and wishes are fetched anew. It gives up after 30
  /// seconds.
  static Future<Users> loadUsers(const std::vector<QString>& userIds, bool light = false,
                                 bool syncWishlist = false);

  static void add(const Ref<UserData>& user);
};
