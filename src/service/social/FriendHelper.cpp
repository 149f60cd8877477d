#include "service/social/FriendHelper.h"

#include "async/Futures.h"
#include "model/PerRun.h"
#include "service/UserDataService.h"

namespace {

struct FriendList {
  std::optional<FriendHelper::Users> users;
  Future<FriendHelper::Users> request;  // the latest
};

FriendList& friendList() {
  static PerRun<PerPlayer<FriendList>> list;
  return **list;
}

}  // namespace

Future<FriendHelper::Users> FriendHelper::getFriends(bool force) {
  UserDataService* service = &$userData();
  FriendList& list = friendList();
  if (!force && list.users) {
    return Futures::later().chain(service, [] { return friendList().users.value_or(Users()); });
  }
  if (force || !list.request || list.request.core()->isCompleted()) {
    list.request = service->getFriends().chain(service, [](const Users& friends) {
      friendList().users = friends;
      return friends;
    });
  }
  // One caller's time-out mustn't end the others' wait.
  Completer<Users> own;
  own.wrap(list.request);
  return own.future();
}

const std::optional<FriendHelper::Users>& FriendHelper::cachedUserDatas() {
  return friendList().users;
}

Ref<UserData> FriendHelper::getUserData(const QString& userId) {
  if (!isCached()) return nullptr;
  for (const auto& user : *friendList().users) {
    if (user->id == userId) return user;
  }
  return nullptr;
}

void FriendHelper::addUser(const Ref<UserData>& user) {
  if (isCached() && user && !getUserData(user->id)) friendList().users->push_back(user);
}

void FriendHelper::removeUser(const QString& userId) {
  if (Ref<UserData> user = getUserData(userId)) std::erase(*friendList().users, user);
}
