#include "service/social/FriendHelper.h"

#include "service/RecentAnswer.h"
#include "service/UserDataService.h"

namespace {

RecentAnswer<FriendHelper::Users>& friendList() {
  static RecentAnswer<FriendHelper::Users> list([] { return $userData().getFriends(); });
  return list;
}

}  // namespace

Future<FriendHelper::Users> FriendHelper::getFriends(bool force) {
  return friendList().get(force);
}

const std::optional<FriendHelper::Users>& FriendHelper::cachedUserDatas() {
  return friendList().last();
}

Ref<UserData> FriendHelper::getUserData(const QString& userId) {
  if (!isCached()) return nullptr;
  for (const auto& user : *cachedUserDatas()) {
    if (user->id == userId) return user;
  }
  return nullptr;
}

void FriendHelper::addUser(const Ref<UserData>& user) {
  if (isCached() && user && !getUserData(user->id)) friendList().last()->push_back(user);
}

void FriendHelper::removeUser(const QString& userId) {
  if (Ref<UserData> user = getUserData(userId)) std::erase(*friendList().last(), user);
}
