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
  static PerPlayer<Candidates> known;
  return *known;
}

Future<NoFriendMemberHelper::Users> loadCandidates() {
  using Users = NoFriendMemberHelper::Users;
  Candidates& known = candidates();
  if (!known.users.empty()) return Futures::success(known.users);
  if (known.request && !known.request.core()->isCompleted()) return known.request;

  Completer<Users> loaded;
  auto fail = [loaded](const Error& error) { loaded.completeError(error); };
  auto keep = [loaded](const Users& users) {
    candidates().users = users;
    for (const auto& user : users) UserDataCache::add(user);
    loaded.complete(users);
  };
  UserDataService* service = &$userData();
  service->getWorkTravelCandidates().then(service, keep, fail).setTimeout(20, service, fail);
  return known.request = loaded.future();
}

}  // namespace

Future<NoFriendMemberHelper::Users> NoFriendMemberHelper::getUsers(double timeoutSeconds) {
  Completer<Users> own;
  own.wrap(loadCandidates());
  if (timeoutSeconds > 0) {
    Futures::delayed(timeoutSeconds).then(&$userData(), [own] {
      own.completeError(Error(Error::Kind::Timeout, "timeout"));
    });
  }
  return own.future();
}

void NoFriendMemberHelper::reset() {
  candidates().users.clear();
}
