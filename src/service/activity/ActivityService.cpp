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
  if (left <= 0) return void(*known_ = end);
  timer_ = Clock::after(this, static_cast<double>(left) / 1000, &ActivityService::refetch);
}

void ActivityService::logSpending(const ChangeValues& changes, const QString& reason) {
  if (changes.kmoney.isChanged()) Analytics::logSpendKmoney(-changes.kmoney.add, reason);
}

void ActivityService::refetch() {
  *known_ = {};  // until this is answered, or the record comes first and tells of it
  auto askForAll = [asked = Clock::now()] {
    if (player().asked < asked) $userData().catchUp();
  };
  auto follow = [=, this] {
    checkEnd();
    if (!endDate()) askForAll();  // another device has ended it, and got what it brought
  };
  fetch().then(this, follow, askForAll);
}
