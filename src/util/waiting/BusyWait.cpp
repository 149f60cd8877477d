/*
 * Holds the busy screen once for each wait and lets it go once, whether the work or the time limit
 * ends first.
 */
#include "util/waiting/BusyWait.h"

#include "model/PerRun.h"
#include "zel/core/Director.h"
#include "zel/display/LoadingIconWithDark.h"

void BusyWait::begin(const AnyFuture& work, double seconds) {
  auto wait = make<BusyWait>();
  LoadingIconWithDark::hold();
  auto end = [wait] { wait->end(); };
  wait->limit_ = Director::delayCall(run(), seconds, [end, work] {
    if (!work.isBinding()) end();
  });
  work.then(run(), end, end);
}

void BusyWait::end() {
  // The second caller finds null and leaves, so holds and releases stay paired.
  if (!limit_) return;
  Director::removeDealyCall(std::exchange(limit_, nullptr));
  LoadingIconWithDark::letGo();
}
