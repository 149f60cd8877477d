/*
 * Adds up frame time and makes the call once the total is reached. The call and cancel() both mark
 * it complete and empty its members first, so neither can follow the other.
 */
#include "zel/core/DelayedFunction.h"

#include "platform/base/CallScope.h"
#include "platform/base/Guard.h"

void DelayedFunction::cancel() {
  complete_ = true;
  auto function = std::exchange(function_, nullptr);
  Tie tie = std::exchange(owner_, Tie());
}

void DelayedFunction::advanceTime(double seconds) {
  time_ += seconds;
  if (complete_ || time_ < totalTime_) return;
  complete_ = true;
  // Let go of the owner afterwards, whatever it was held by.
  auto function = std::exchange(function_, nullptr);
  Tie tie = std::exchange(owner_, Tie());
  Ref<Object> owner = tie.owner();
  CallScope scope(owner.get());
  // Without an owner the call is dropped.
  if (owner) Guard::run("delayed call", function);
}
