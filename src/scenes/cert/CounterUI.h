#pragma once

#include "model/player/PlayerSettings.h"
#include "platform/display/Container.h"

/// The list of how often the player has done what.
class CounterUI {
 public:
  CounterUI() = delete;

  /// Without the counter it is empty.
  static void show(const Ref<Container>& container, const std::optional<Counter>& counter);
};
