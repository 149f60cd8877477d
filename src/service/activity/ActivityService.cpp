#include "service/activity/ActivityService.h"

#include "service/UserDataService.h"
#include "service/analytics/Analytics.h"
#include "zel/time/GameClock.h"

void ActivityService::setServices(Services* services) {
  AbstractService::setServices(services);
  services->userDataService->sigLoadSelf.add(this, &ActivityService::checkEnd);
  // The question for the end, or what brought it, may be the very answer that got lost.
  services->userDataService->sigCatchUp.add(this, &ActivityService::checkEnd);
}

void ActivityService::checkEnd() {
  const auto before = *known_;
  awaitEnd();
  if (*known_ != before && *known_ && (*known_)->isValid()) tellEnd();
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
    checkEnd();
    // Another device has ended it, and got what it brought. The record may have come meanwhile.
    if (!endDate() && player().asked < asked) $userData().catchUp();
  };
  fetch().then(this, follow, [this] {
    if (endDate() != *known_) $userData().catchUp();  // the whole record tells of it too
  });
}

void ActivityService::refetchAfter(double seconds) {
  Clock::stop(timer_);
  timer_ = Clock::after(this, seconds, &ActivityService::refetch);
}
