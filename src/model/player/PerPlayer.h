#pragma once

#include "model/PerRun.h"

/// Counts how often another player has taken the place of the one before.
int playerChanges();

/// What a service or cache remembers of the player. It is an empty `T` again as soon as the record
/// of another player has come.
///
///     PerPlayer<std::vector<Ref<Message>>> firstPage_;
///     *firstPage_ = messages;
///     if (firstPage_->empty()) …
template <class T>
using PerPlayer = Renewed<T, playerChanges>;
