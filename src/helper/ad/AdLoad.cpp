/*
 * Turns the slot's signals into one future. The first of loaded, failed or timed out settles it,
 * and later ones find no load to settle.
 */
#include "helper/ad/AdLoad.h"

#include "async/Futures.h"
#include "platform/time/Clock.h"
#include "service/analytics/TapjoyAnalyticsHelper.h"

void AdLoad::setUp() {
  auto report = [this](const char* name, const QString& value = {}) {
    TapjoyAnalyticsHelper::trackAdEvent(name, AdNetwork::ADMOB, adType_, value);
  };
  slot_->sigLoaded.add(this, [this, report] {
    report(AdEventName::COMPLETE_LOAD);
    settle({});
  });
  // Reports go out even after a time-out, since only settle looks at whether a load is still
  // awaited.
  slot_->sigLoadError.add(this, [this, report](const Error& error) {
    AdService::isNoFill(error) ? report(AdEventName::NO_FILL)
                               : report(AdEventName::FAIL_LOAD, QString::number(error.code));
    settle(error);
  });
}

Future<> AdLoad::start(const QString& unitId, double timeout, const QStringList& testDevices) {
  if (slot_->isLoaded()) return Futures::success();
  if (running_) return running_->future();
  running_.emplace();
  slot_->unitId = unitId;
  slot_->load(testDevices);
  if (timeout > 0) timer_ = Clock::after(this, timeout, [this] { settle(Error("timeout")); });
  return running_->future();
}

void AdLoad::settle(const std::optional<Error>& error) {
  Clock::stop(std::exchange(timer_, 0));
  // The load is taken out before it is completed, so a listener that asks again starts a new one
  // instead of joining the finished one.
  if (auto load = std::exchange(running_, {})) {
    error ? load->completeError(*error) : load->complete();
  }
}

void AdLoad::dispose() {
  // Later, since those who hear of it go on to their next unit at once.
  if (auto load = std::exchange(running_, {})) {
    load->wrap(Futures::error(Error(Error::Kind::Cancelled, "disposed")));
  }
  slot_->dispose();
  Object::dispose();
}
