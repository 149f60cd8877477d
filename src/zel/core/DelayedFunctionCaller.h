#pragma once

#include "platform/base/Invoke.h"
#include "zel/core/DelayedFunction.h"
#include "zel/core/InvisibleActor.h"

/// Makes delayed calls when they are due, in the order of adding. One that is added by another's
/// call counts from that very pass on.
class DelayedFunctionCaller : public InvisibleActor {
 public:
  ~DelayedFunctionCaller() override { removeAll(); }

  template <class Owner, class F>
  Ref<DelayedFunction> call(Owner* owner, Tie::Kind hold, double seconds, F function) {
    auto delayed = make<DelayedFunction>(
        seconds, Tie(owner, hold),
        [owner, function = std::move(function)]() mutable { invokeListener(owner, function); });
    addFunction(delayed);
    return delayed;
  }
  void addFunction(Ref<DelayedFunction> function) { functions_.push_back(std::move(function)); }
  void removeFunction(const DelayedFunction* function);
  void removeAll();

  void update(double delta) override;

 private:
  std::vector<Ref<DelayedFunction>> functions_;  // null where one was taken out during the walk
  bool walking_ = false;
};
