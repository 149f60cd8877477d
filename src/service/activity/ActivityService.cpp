#include "service/activity/ActivityService.h"

#include "service/UserDataService.h"
#include "service/analytics/Analytics.h"
#include "zel/time/GameClock.h"

namespace {

constexpr double SecondsUntilNextTry = 10;

}  // namespace

void ActivityService::setServices(Services* services) {
  AbstractService::setServices(services);
  using Load = UserDataService::Load;
  services->userDataService->sigLoadSelf.add(this, [this](const Ref<UserData>&, Load kind) {
    // Amid the game, an end that is past has been told.
    kind == Load::CatchUp ? awaitEnd() : checkEnd();
  });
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
  if (left > 0) refetchAfter(static_cast<double>(left) / 1000);
}

void ActivityService::logSpending(const ChangeValues& changes, const QString& reason) {
  if (changes.kmoney.isChanged()) Analytics::logSpendKmoney(-changes.kmoney.add, reason);
}

void ActivityService::refetch() {
  fetch().then(this, &ActivityService::checkEnd, [this] {
    if (endDate()) refetchAfter(SecondsUntilNextTry);
  });
}

void ActivityService::refetchAfter(double seconds) {
  Clock::stop(timer_);
  timer_ = Clock::after(this, seconds, &ActivityService::refetch);
}
