/*
 * Sends the outing calls to the server and brings `player()` into line with the answers. The
 * public calls build a remote call, add whatever else in the record changes with it, and send it
 * through `inSync`. What has to be remembered from before the answer, such as whether the outing
 * was free, is captured while the call is built, because the answer replaces or resets `travel`.
 */
#include "service/activity/TravelService.h"

#include "model/Master.h"
#include "quorbi/model/Errors.h"
#include "service/Valentine2018Service.h"
#include "zel/time/GameClock.h"

template <class T>
Future<T> TravelService::inSync(const RemoteCall<T>& remote) {
  // These four errors are about whether an outing is on or over, so they are given to `resyncing`
  // together with the field that they concern. A further error of that sort has to be added here.
  return resyncing(
      remote, &UserData::travel,
      {Errors::NOT_TRAVELING, Errors::TRAVELING, Errors::NOT_TRAVEL_ENDED, Errors::TRAVEL_ENDED});
}

template <class... Args>
TravelService::Call TravelService::start(const QString& method, const TravelInfo& outing,
                                         const Args&... args) {
  // The outing's id goes first and `args` follow in the order given, so the callers' argument
  // order is the order on the wire. Steps that a caller adds with `apply` come after `checkEnd`.
  return changeOnce(&UserData::travel, method, outing.id, args...).apply([this] { checkEnd(); });
}

TravelService::Outcome TravelService::startFreeTravel(const TravelInfo& travelInfo,
                                                      const Ref<UserData>& friend1,
                                                      const Ref<UserData>& friend2) {
  // The free outing is marked as used in the answer's step, not when the call is sent, so a
  // refused start doesn't cost it.
  return inSync(start("startFreeTravel", travelInfo, idOf(friend1), idOf(friend2)).apply([] {
    player().enableFreeTravel = false;
  }));
}

TravelService::Outcome TravelService::startMileTravel(const TravelInfo& travelInfo,
                                                      const Ref<UserData>& friend1,
                                                      const Ref<UserData>& friend2) {
  return inSync(start("startMileTravel", travelInfo, idOf(friend1), idOf(friend2)));
}

TravelService::Outcome TravelService::startKmoneyTravel(const TravelInfo& travelInfo,
                                                        const Ref<UserData>& friend1,
                                                        const Ref<UserData>& friend2) {
  // Both values are captured as the call is built: with a count of 2 so far, `times` is 3. An
  // answer that comes after midnight still stores the moment of asking.
  auto count = [times = player().calcKmoneyTravelCount() + 1, asked = GameClock::now()](
                   const Travel&, const Ref<ChangeValues>& changes) {
    logSpending(*changes, "おでかけ");
    player().kmoneyTravelCount = times;
    player().kmoneyTravelDate = asked;
  };
  return inSync(start("startKmoneyTravel", travelInfo, idOf(friend1), idOf(friend2),
                      Master::versions()->kmoneyTravelCost)
                    .apply(count));
}

TravelService::Outcome TravelService::replaceGiftCandidate() {
  return inSync(changeOnce(&UserData::travel, "replaceGiftCandidate"));
}

TravelService::Outcome TravelService::expandGiftBagSize() {
  return inSync(
      changeOnce(&UserData::travel, "expandGiftBagSize", Master::versions()->expandGiftBagSizeCost)
          .apply([](const Travel&, const Ref<ChangeValues>& changes) {
            logSpending(*changes, "おみやげ持ち帰り枠拡張");
          }));
}

TravelService::Changes TravelService::completeTravel(const std::vector<int>& selfGift,
                                                     int friend1Gift, int friend2Gift) {
  // Taken before the call goes out, so the answer is handled by the outing that was on when it was
  // asked for, even if the record changes meanwhile.
  bool isValentine = player().travel.travelInfoId == TravelInfo::ID_V2018_TRAVEL;
  auto store = [isValentine](const Ref<ChangeValues>& changes) {
    // Without loaded event data this step is left out, and the ordinary changes below are applied
    // all the same.
    if (isValentine && $v2018().data()) $v2018().data()->applyChangeValues(*changes);
    applyChanges(changes);
    // This answer has only changes and no new `Travel`, so the outing is ended by hand. Only the
    // id is reset; the other fields, `endDate` among them, keep their old values.
    player().travel.travelInfoId = TravelInfo::ID_NO_TRAVEL;
  };
  return inSync(
      once<Ref<ChangeValues>>("completeTravel", selfGift, friend1Gift, friend2Gift).apply(store));
}

TravelService::Outcome TravelService::cancelTravel() {
  // `freeTravel` is read now, since `travel` is another one by the time the answer's step runs.
  return inSync(changeOnce(&UserData::travel, "cancelTravel")
                    .apply([this, wasFree = player().travel.freeTravel] {
                      if (wasFree) player().enableFreeTravel = true;
                      checkEnd();
                    }));
}

std::optional<QDateTime> TravelService::endDate() const {
  // The date counts only while an outing is on; a finished one can leave its old `endDate` in the
  // record.
  return player().isTraveling() ? std::optional(player().travel.endDate) : std::nullopt;
}
