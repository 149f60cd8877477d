#pragma once

#include "model/Item.h"

/// An entry of a list in which the player ticks several items at once.
class CheckableItem : public Item {
 public:
  bool checked = false;
};
