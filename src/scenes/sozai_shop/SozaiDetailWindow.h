#pragma once

#include "model/itemInfo/ItemInfo.h"

/// A material of the lottery: how many the player has, his wish for it, and the way to what is made
/// of it.
class SozaiDetailWindow {
 public:
  SozaiDetailWindow() = delete;

  /// Over the running scene, until the player closes it or touches beside it.
  static void show(const Ref<ItemInfo>& material);
};
