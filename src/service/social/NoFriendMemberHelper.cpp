/*
 * Keeps one candidate list per player and run. Calls made while a fetch is under way share its
 * future. The stored list stays unfiltered, and each caller gets a copy without those who are
 * friends or blocked at that moment.
 */
#include "service/social/NoFriendMemberHelper.h"

#include "async/Futures.h"
#include "service/UserDataService.h"
#include "service/social/UserDataCache.h"

namespace {

struct Candidates {
  NoFriendMemberHelper::Users users;  // none count as not fetched
  Future<NoFriendMemberHelper::Users> request;
};

Candidates& candidates() {
  static PerPlayerAndRun<Candidates> known;
  return *known;
}

Future<NoFriendMemberHelper::Users> loadCandidates() {
  using Users = NoFriendMemberHelper::Users;
  Candidates& known = candidates();
  if (!known.users.empty()) return Futures::success(known.users);
  // A pending request is shared. One that failed, or brought nobody, is not reused, so the next
  // call asks the server again.
  if (known.request && !known.request.core()->isCompleted()) return known.request;

  auto call = $userData().getWorkTravelCandidates().within(NoFriendMemberHelper::MOST_SECONDS);
  known.request = call.chain(&$userData(), [](const Users& users) {
    candidates().users = users;
    for (const auto& user : users) UserDataCache::add(user);
    return users;
  });
  return known.request;
}

}  // namespace

Future<NoFriendMemberHelper::Users> NoFriendMemberHelper::getUsers(double timeoutSeconds) {
  // This limit ends the one caller's wait and leaves the shared request alone. `users` is taken by
  // value, so erasing doesn't touch the stored list.
  return loadCandidates().within(timeoutSeconds).chain(&$userData(), [](Users users) {
    const UserData& player = *UserData::viewer();
    std::erase_if(users, [&](const Ref<UserData>& user) {
      return player.isFriend(user->id) || player.containsBlacklist(user->id);
    });
    return users;
  });
}
