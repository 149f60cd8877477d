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

bool FriendHelper::isCached() {
  auto idOf = [](const Ref<UserData>& user) { return user->id; };
  return cachedUserDatas() &&
         std::ranges::is_permutation(*cachedUserDatas(), UserData::viewer()->friendIds, {}, idOf);
}

const std::optional<FriendHelper::Users>& FriendHelper::cachedUserDatas() {
  return friendList().last();
}

Ref<UserData> FriendHelper::getUserData(const QString& userId) {
  if (!cachedUserDatas()) return nullptr;
  for (const auto& user : *cachedUserDatas()) {
    if (user->id == userId) return user;
  }
  return nullptr;
}

void FriendHelper::addUser(const Ref<UserData>& user) {
  auto& known = friendList().last();
  if (known && user && !getUserData(user->id)) known->push_back(user);
}

void FriendHelper::removeUser(const QString& userId) {
  if (Ref<UserData> user = getUserData(userId)) std::erase(*friendList().last(), user);
}
