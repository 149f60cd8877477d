/*
 * Answers from three places in turn: the player himself, his friends, then the map of users seen
 * in this run. The loading methods ask the server for what is not found there, and put the answers
 * into the map through `add`, where later lookups find them. Other services may fill it the same
 * way.
 */
#include "service/social/UserDataCache.h"

#include "async/Futures.h"
#include "service/UserDataService.h"
#include "service/social/FriendHelper.h"

namespace {

std::map<QString, Ref<UserData>>& seenUsers() {
  static PerPlayerAndRun<std::map<QString, Ref<UserData>>> users;
  return *users;
}

}  // namespace

Ref<UserData> UserDataCache::getUser(const QString& userId) {
  if (userId.isEmpty()) return nullptr;
  if (userId == UserData::viewer()->id) return UserData::viewer();
  if (Ref<UserData> aFriend = FriendHelper::getUserData(userId)) return aFriend;
  // Looked up last, so a friend's record from `FriendHelper` wins over one in the map with the
  // same id.
  auto found = seenUsers().find(userId);
  return found == seenUsers().end() ? nullptr : found->second;
}

QString UserDataCache::getPersonId(const QString& userId) {
  Ref<UserData> user = getUser(userId);
  return user ? user->personId : QString();
}

QString UserDataCache::getName(const QString& userId) {
  if (userId.isEmpty()) return "ぽむるてきろ運営チーム";
  Ref<UserData> user = getUser(userId);
  return user ? user->userName : "名前不明";
}

Future<Ref<UserData>> UserDataCache::loadUser(const QString& userId, bool forced) {
  if (Ref<UserData> known = getUser(userId); known && !forced) return Futures::success(known);
  return $userData().getOther(userId).within(15).chain(&$userData(), [](const Ref<UserData>& user) {
    add(user);
    return user;
  });
}

Future<UserDataCache::Users> UserDataCache::loadUsers(const std::vector<QString>& userIds,
                                                      bool light, bool syncWishlist) {
  UserDataService* service = &$userData();
  auto users = std::make_shared<Users>();
  std::vector<QString> missing;
  std::vector<AnyFuture> calls;
  // With ids a, b, b, where a alone is known, `users` starts as [a] and `missing` as [b], so b is
  // asked for once. A known id that is given twice appears twice.
  for (const QString& id : userIds) {
    Ref<UserData> known = getUser(id);
    if (known) users->push_back(known);
    if (!known && std::ranges::count(missing, id) == 0) missing.push_back(id);
    if (known && syncWishlist) calls.push_back(service->syncUserItems(known));
  }
  if (!missing.empty()) {
    calls.push_back(service->getOthers(missing, light).chain(service, [users](const Users& others) {
      for (const auto& user : others) add(user);
      // Runs after the loop has put in the known records, hence they come first whatever the order
      // of the ids.
      users->insert(users->end(), others.begin(), others.end());
    }));
  }
  // Nothing to fetch or sync, so the answer comes without the short delay below.
  if (calls.empty()) return Futures::success(*users);

  return Futures::parallel(calls)
      .within(30)
      .chain(service, [] { return Futures::delayed(0.1); })  // a head start for people's pictures
      .chain(service, [users] { return *users; });
}

void UserDataCache::add(const Ref<UserData>& user) {
  // A newer record replaces the one under the same id. Null, the answer for an unknown player, is
  // ignored.
  if (user) seenUsers()[user->id] = user;
}
