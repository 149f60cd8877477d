#include "util/BusyWait.h"

#include "zel/core/Director.h"
#include "zel/display/LoadingIconWithDark.h"

void BusyWait::begin(const AnyFuture& work, double seconds) {
  auto wait = make<BusyWait>();
  LoadingIconWithDark::show(seconds + 1);
  wait->limit_ = Director::delayCall(wait.get(), seconds, &BusyWait::end);
  work.then(wait.get(), &BusyWait::end, [wait = wait.get()] { wait->end(); });
}

void BusyWait::end() {
  if (!limit_) return;
  Director::removeDealyCall(std::exchange(limit_, nullptr));
  LoadingIconWithDark::hide();
}
