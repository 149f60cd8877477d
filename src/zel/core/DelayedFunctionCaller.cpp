/*
 * Walks the waiting calls by index, since a call may add, remove or clear others meanwhile. During
 * the walk a removal only empties its slot, which keeps the indices valid; update() erases empty
 * and completed ones afterwards.
 */
#include "zel/core/DelayedFunctionCaller.h"

#include <algorithm>

void DelayedFunctionCaller::removeFunction(const DelayedFunction* function) {
  auto at = std::find_if(functions_.begin(), functions_.end(),
                         [&](auto& known) { return known && known == function; });
  if (at == functions_.end()) return;
  // Taken out before cancel(), whose letting go of the owner may lead back here.
  Ref<DelayedFunction> gone = std::exchange(*at, nullptr);
  if (!walking_) functions_.erase(at);
  gone->cancel();
}

void DelayedFunctionCaller::removeAll() {
  auto gone = functions_;
  if (walking_) {
    std::fill(functions_.begin(), functions_.end(), nullptr);
  } else {
    functions_.clear();
  }
  for (auto& function : gone) {
    if (function) function->cancel();
  }
}

void DelayedFunctionCaller::update(double delta) {
  walking_ = true;
  for (size_t i = 0; i < functions_.size(); ++i) {
    if (Ref<DelayedFunction> function = functions_[i]) function->advanceTime(delta);
  }
  walking_ = false;
  std::erase_if(functions_, [](auto& function) { return !function || function->isComplete(); });
}
