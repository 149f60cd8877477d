/*
 * Shows the loading icon until the work succeeds or fails, or until the limit passes if the work
 * isn't binding.
 */
#include "util/BusyWait.h"

#include "zel/core/Director.h"
#include "zel/display/LoadingIconWithDark.h"

void BusyWait::begin(const AnyFuture& work, double seconds) {
  auto wait = make<BusyWait>();
  LoadingIconWithDark::showUntilHidden();
  wait->limit_ = Director::delayCall(wait.get(), seconds, [wait = wait.get(), work] {
    if (!work.isBinding()) wait->end();
  });
  work.then(wait.get(), &BusyWait::end, [wait = wait.get()] { wait->end(); });
}

void BusyWait::end() {
  // The limit and the work may both end the wait; the second finds null here.
  if (!limit_) return;
  Director::removeDealyCall(std::exchange(limit_, nullptr));
  LoadingIconWithDark::hide();
}
