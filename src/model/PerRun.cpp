/*
 * Keeps the run's number and the object that owns its callbacks, and replaces both when the next
 * run begins.
 */
#include "model/PerRun.h"

namespace {

int number = 0;

Ref<Object>& owner() {
  static auto* owner = new Ref<Object>(make<Object>());
  return *owner;
}

}  // namespace

int runNumber() {
  return number;
}

Object* run() {
  return owner().get();
}

void beginNextRun() {
  ++number;
  // The new owner is in place before the old one is disposed, so a call of run() during disposal
  // already gets the new one.
  std::exchange(owner(), make<Object>())->dispose();
}
