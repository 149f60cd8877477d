/*
 * Lists the calls under way by key and, when the last one ends, completes those who wait in
 * `pause`.
 */
#include "service/Deeds.h"

#include <algorithm>

#include "async/Futures.h"

void Deeds::begin(const QString& key) {
  mayCross_ = areUnderWay();
  underWay_.push_back(key);
  ++steps_;
}

void Deeds::end(const QString& key) {
  if (std::erase(underWay_, key) == 0) return;
  ++steps_;
  if (areUnderWay()) return;
  // The list is emptied beforehand, so whoever pauses again meanwhile lands in a fresh one.
  for (const Completer<>& one : std::exchange(waiting_, {})) one.complete();
}

Future<> Deeds::pause() {
  return areUnderWay() ? waiting_.emplace_back().future() : Futures::success();
}
