#pragma once

#include "model/guest/condition/Condition.h"
#include "platform/display/Container.h"

/// The table of what a room needs for a party of some name.
class ConditionDisplayCreator {
 public:
  ConditionDisplayCreator() = delete;

  /// Its rows are 60 apart, and as wide as their words.
  static Ref<Container> createConditionDisplay(const Condition& condition);
};
