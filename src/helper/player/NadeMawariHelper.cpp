#include "helper/player/NadeMawariHelper.h"

#include <deque>

#include "async/Futures.h"
#include "model/player/PerPlayer.h"
#include "service/UserDataService.h"

namespace {

struct TourQueue : Object {
  PerPlayer<std::deque<Ref<UserData>>> users;

  Ref<UserData> take() {
    if (users->empty()) return nullptr;
    Ref<UserData> first = users->front();
    users->pop_front();
    return first;
  }
};

TourQueue& tourQueue() {
  static auto* queue = new Ref<TourQueue>(make<TourQueue>());
  return **queue;
}

}  // namespace

Future<Ref<UserData>> NadeMawariHelper::getNextUser() {
  TourQueue& queue = tourQueue();
  if (Ref<UserData> next = queue.take()) return Futures::success(next);

  return $userData()
      .getStrokeable(std::min(UserData::viewer()->maxStrokePower + 5, 30))
      .within(30)
      .chain(&queue, [&queue](const UserDataService::Users& users) {
        queue.users->assign(users.begin(), users.end());
        return queue.take();
      });
}

void NadeMawariHelper::removeUser(const UserData& user) {
  auto& users = *tourQueue().users;
  auto found = std::ranges::find_if(users, [&](const auto& one) { return one->id == user.id; });
  if (found != users.end()) users.erase(found);
}

void NadeMawariHelper::reset() {
  tourQueue().dropCallbacks();
  tourQueue().users->clear();
}
