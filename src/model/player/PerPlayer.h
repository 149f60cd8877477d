#pragma once

#include "model/PerRun.h"

/// Counts how often another player has taken the place of the one before.
int playerChanges();
/// Goes on with each of them and with each run.
inline int playersAndRuns() {
  return playerChanges() + runNumber();
}

/// What a service or cache remembers of the player. It is an empty `T` again as soon as the record
/// of another player has come.
///
///     PerPlayer<std::vector<Ref<Message>>> firstPage_;
///     *firstPage_ = messages;
///     if (firstPage_->empty()) …
template <class T>
using PerPlayer = Renewed<T, playerChanges>;

/// The same, and it's also empty again when the game starts anew.
template <class T>
using PerPlayerAndRun = Renewed<T, playersAndRuns>;
