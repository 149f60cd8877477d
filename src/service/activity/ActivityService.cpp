#include "service/activity/ActivityService.h"

#include "service/UserDataService.h"
#include "service/analytics/Analytics.h"
#include "zel/time/GameClock.h"

namespace {

constexpr double SecondsUntilNextTry = 10;

}  // namespace

void ActivityService::setServices(Services* services) {
  AbstractService::setServices(services);
  // The question for the end, or what brought it, may be the very answer that got lost; and the game
  // may start anew because he was away, just when the end is told.
  auto look = [this] { endDate() == *known_ ? awaitEnd() : checkEnd(); };
  services->userDataService->sigLoadSelf.add(this, look);
  services->userDataService->sigCatchUp.add(this, look);
}

void ActivityService::checkEnd() {
  awaitEnd();
  const auto end = endDate();
  if (end && end->isValid() && !Clock::isRunning(timer_)) tellEnd();
}

void ActivityService::awaitEnd() {
  Clock::stop(timer_);
  const auto end = endDate();
  qint64 left = end && end->isValid() ? GameClock::now().msecsTo(*end) : 0;
  if (left > 0) return refetchAfter(static_cast<double>(left) / 1000);
  *known_ = end;
}

void ActivityService::logSpending(const ChangeValues& changes, const QString& reason) {
  if (changes.kmoney.isChanged()) Analytics::logSpendKmoney(-changes.kmoney.add, reason);
}

void ActivityService::refetch() {
  *known_ = {};  // until this is answered, or the record comes first and tells of it
  auto follow = [this, asked = Clock::now()] {
    if (endDate() != *known_) checkEnd();
    // Another device has ended it, and got what it brought. The record may have come meanwhile.
    if (!endDate() && player().asked < asked) $userData().catchUp();
  };
  fetch().then(this, follow, [this] {
    if (endDate() != *known_) refetchAfter(SecondsUntilNextTry);
  });
}

void ActivityService::refetchAfter(double seconds) {
  Clock::stop(timer_);
  timer_ = Clock::after(this, seconds, &ActivityService::refetch);
}
