#include "service/activity/TravelService.h"

#include "model/Master.h"
#include "quorbi/model/Errors.h"
#include "service/Valentine2018Service.h"
#include "zel/time/GameClock.h"

template <class T>
Future<T> TravelService::inSync(const RemoteCall<T>& remote) {
  return resyncing(
      remote, &UserData::travel,
      {Errors::NOT_TRAVELING, Errors::TRAVELING, Errors::NOT_TRAVEL_ENDED, Errors::TRAVEL_ENDED});
}

TravelService::Outcome TravelService::stored(const Call& remote) {
  return inSync(remote.apply([this](const Travel& travel, const Ref<ChangeValues>& changes) {
    player().travel = travel;
    applyChanges(changes);
    checkEnd();
  }));
}

TravelService::Outcome TravelService::startFreeTravel(const TravelInfo& travelInfo,
                                                      const Ref<UserData>& friend1,
                                                      const Ref<UserData>& friend2) {
  return stored(
      call<WithChanges<Travel>>("startFreeTravel", travelInfo.id, idOf(friend1), idOf(friend2))
          .apply([] { player().enableFreeTravel = false; }));
}

TravelService::Outcome TravelService::startMileTravel(const TravelInfo& travelInfo,
                                                      const Ref<UserData>& friend1,
                                                      const Ref<UserData>& friend2) {
  return stored(
      call<WithChanges<Travel>>("startMileTravel", travelInfo.id, idOf(friend1), idOf(friend2)));
}

TravelService::Outcome TravelService::startKmoneyTravel(const TravelInfo& travelInfo,
                                                        const Ref<UserData>& friend1,
                                                        const Ref<UserData>& friend2) {
  auto count = [](const Travel&, const Ref<ChangeValues>& changes) {
    logSpending(*changes, "おでかけ");
    player().kmoneyTravelCount = player().calcKmoneyTravelCount() + 1;
    player().kmoneyTravelDate = GameClock::now();
  };
  return stored(call<WithChanges<Travel>>("startKmoneyTravel", travelInfo.id, idOf(friend1),
                                          idOf(friend2), Master::versions()->kmoneyTravelCost)
                    .apply(count));
}

TravelService::Outcome TravelService::replaceGiftCandidate() {
  auto isDone = [](const ChangeValues& changes) { return changes.availableReplaceGift.isValid(); };
  return inSync(changeOnce(isDone, &UserData::travel, "replaceGiftCandidate"));
}

TravelService::Outcome TravelService::expandGiftBagSize() {
  return stored(
      call<WithChanges<Travel>>("expandGiftBagSize", Master::versions()->expandGiftBagSizeCost)
          .apply([](const Travel&, const Ref<ChangeValues>& changes) {
            logSpending(*changes, "おみやげ持ち帰り枠拡張");
          }));
}

TravelService::Changes TravelService::completeTravel(const std::vector<int>& selfGift,
                                                     int friend1Gift, int friend2Gift) {
  bool isValentine = player().travel.travelInfoId == TravelInfo::ID_V2018_TRAVEL;
  auto store = [isValentine](const Ref<ChangeValues>& changes) {
    if (isValentine && $v2018().data()) $v2018().data()->applyChangeValues(*changes);
    applyChanges(changes);
    player().travel.travelInfoId = TravelInfo::ID_NO_TRAVEL;
  };
  auto findGifts = [](const Error& error) -> Result<Ref<ChangeValues>> {
    Ref<ChangeValues> found = changesFound(error);
    if (found && !player().isTraveling()) return found;
    return error;
  };
  return inSync(call<Ref<ChangeValues>>("completeTravel", selfGift, friend1Gift, friend2Gift)
                    .apply(store)
                    .orElse(findGifts));
}

TravelService::Outcome TravelService::cancelTravel() {
  return stored(
      call<WithChanges<Travel>>("cancelTravel").apply([wasFree = player().travel.freeTravel] {
        if (wasFree) player().enableFreeTravel = true;
      }));
}

std::optional<QDateTime> TravelService::endDate() const {
  return player().isTraveling() ? std::optional(player().travel.endDate) : std::nullopt;
}
