#include "helper/player/NadeMawariHelper.h"

#include <deque>

#include "async/Futures.h"
#include "model/PerRun.h"
#include "model/player/PerPlayer.h"
#include "service/UserDataService.h"

namespace {

struct Tour {
  std::deque<Ref<UserData>> users;
  double asked = 0;  // of the player's record at that time
};

/// When his record has been caught up since, he may have stroked them on another device.
auto& tourQueue() {
  static PerPlayerAndRun<Tour> tour;
  if (double asked = UserData::viewer()->asked; asked != tour->asked) *tour = {{}, asked};
  return tour->users;
}

Ref<UserData> takeFirst() {
  std::erase_if(tourQueue(), [](const Ref<UserData>& user) {
    return UserData::viewer()->containsBlacklist(user->id);  // since he was found
  });
  if (tourQueue().empty()) return nullptr;
  Ref<UserData> first = tourQueue().front();
  tourQueue().pop_front();
  return first;
}

}  // namespace

Future<Ref<UserData>> NadeMawariHelper::getNextUser() {
  if (Ref<UserData> next = takeFirst()) return Futures::success(next);
  return $userData()
      .getStrokeable(std::min(UserData::viewer()->maxStrokePower + 5, 30))
      .within(30)
      .chain(run(), [](const UserDataService::Users& users) {
        tourQueue().assign(users.begin(), users.end());
        return takeFirst();
      });
}

void NadeMawariHelper::removeUser(const UserData& user) {
  auto& users = tourQueue();
  auto found = std::ranges::find_if(users, [&](const auto& one) { return one->id == user.id; });
  if (found != users.end()) users.erase(found);
}
